// Written by tools/pictures.mts.

/** The names of the pictures that each group holds. */
export const listed: Record<string, string> = {
  account:
    'account_linked_successfully browser_placeholder chrome connections_placeholder create_new_pin devices_placeholder edge fingerprint_icon firefox icon_available_tab icon_error_recover_account img_calendar img_cant_delete_account_with_wallet img_delete_account_ok img_recover_account_info img_terms_condition_notify img_terms_conditions_awarner img_unknown_identity img_validate_identity img_wait_recover_account loading_box locate_outline lock_icon lock_retry_icon no_linked_devices opera physical_card_icon return_icon safari session_qr validate_identity_jumio',
  bills:
    'activate_orvelpay_landscape apps card_landscape discount_icon empty_account icon_producto id_card_header new_rut_landscape not_found_account_icon payment_status_icon service_error_landscape successful_search tagtotal welcome_landscape',
  cards:
    'activar_tf_con_orvel_pay authorized_transaction banner_info_tarjeta_fisica billetera_home_tarjeta_ver_datos_banner cancelled_transaction digital_card_onboarding_first digital_card_onboarding_second digital_card_onboarding_third digital_card_welcome discount_wave exchange exito_creacion_cuenta_tf inactive_digital_card_bg inactive_physical_card_bg mastercard_icon mastercard_locked_icon no_digital_card_bg no_physical_card_bg no_pin_physical_bg orvel_pay_cut_card orvel_pay_logo_card orvel_pay_logo_card_dark orvel_pay_mini_icon pending_authorization physical_card_banner_error_one physical_card_banner_error_three physical_card_banner_error_two physical_card_home_chip physical_card_home_locked_chip physical_card_home_texture physical_card_horizontal_texture physical_card_locked_home_chip physical_card_onboarding physical_card_onboarding_price physical_card_password_onboarding physical_card_scan_qr_icon physical_card_welcome_banner physical_onboarding_card_tindra physical_onboarding_card_uber_eats rounded_dollar_sign scan_icon_2 scan_qr_example state_rejected_transaction unlock_icon wallet_info_icon wallet_mastercard wallet_mastercard_dark wallet_orvel_pay_cl wallet_orvel_pay_us wallet_swap',
  common:
    'add_payment_method alert_circle alert_circle_red alert_triangle_mini appbar_left_arrow arrow_back arrow_down arrow_right back_arrow_blue backward_appbar_icon banco_estado_card_disabled banco_estado_card_enabled bank_icon banner_placeholder banner_transparentes bes_icon black_check black_close_icon blue_chevron_right blue_close_icon blue_cross_close blue_delete_icon card_americanexpress_disabled card_americanexpress_enabled card_cc_disabled card_generic card_mastercard_disabled card_mastercard_enabled card_visa_disabled card_visa_enabled check_green_circle checkbox_default checkbox_disabled checkbox_selected chevron_blue chevron_down chevron_down_3x chevron_down_black chevron_left chevron_right chevron_up circle_checkbox_checked circle_checkbox_empty circle_close_button close close_alert_circle close_blue close_circle_red close_gray close_icon close_red_circle copy_icon credit_card_grey_icon credit_debit_icon dark_forward_arrow dark_start deactivated_minus_sign debit_card_enabled double_arrow edit edit_icon evaluation_star_off evaluation_star_on external_link_icon filter_icon gray_check_icon gray_close_circle green_check_modal_toast green_circle_check halfmodal_transparentes icon_arrow_back_circle icon_cancel icon_check icon_chevron_right icon_circle_warning icon_close_circle icon_download icon_dropdown_arrow icon_error icon_grey_back icon_options icon_plus icon_radio_button_disabled_selected icon_radio_button_disabled_unselected icon_radio_button_enabled_selected icon_radio_button_enabled_unselected icon_radio_check icon_radio_uncheck icon_right_arrow icon_search icon_search_delete icon_share icon_share_alt icon_square_closed icon_star_outlined icon_success icon_time_quarter_to icon_trash icon_triangle_warning img_fullscreen_placeholder info_circle_filled info_circle_red light_start mini_start_icon minus_sign ok_alert_circle orvel_pay orvel_pay_icon_card orvel_pay_logo plus_button plus_sign prepaid_card_enabled promotion_placeholder question_mark question_mark_icon radio_button_active radio_button_default radio_button_disabled radio_button_filled radio_button_off radio_button_on radio_button_unfilled radio_not_selected radio_selected radio_selected_disabled radio_unselected read_only_yellow_triangle rect_checkbox_checked rect_checkbox_empty rounded_close_icon search search_icon selected_filter_icon share_arrow_icon share_icon share_white square_close star star_favorite time_quarter time_quarter_to tooltip tooltip_circle trash trash_icon white_delete_icon yellow_time_circle',
  courier:
    'box_icon calendar_icon card_diagonal cash_on_delivery_info error_phone_hand home_address_icon icon_back_map icon_bag_box icon_circle_completed_state icon_entregado icon_list_locker icon_list_nimbo icon_list_orvel icon_list_tindra icon_lock icon_map_info_circle icon_map_nimbo_point icon_navegation_filter icon_order_list icon_order_list_grey icon_pin_badget icon_profile icon_shield_done icon_whats_app img_attendant_delivery img_time_watch logo_nimbo_round_corners map_pin_icon marker_location_address marker_locker marker_nimbo nimbo_bag_box_icon nimbo_bag_scan nimbo_bag_scanner nimbo_box_icon_with_bg nimbo_boxes nimbo_boxes_scan nimbo_deliver_package nimbo_home nimbo_scanner nimboexpress_box nimboexpress_car nimboexpress_shipments_dangerous notification_icon orvel_tindra_nimboexpress_icon scanner_icon',
  energy:
    'animacion_onboarding bateria bottle_eco_illustration casa_encendida contribution_hand_footprint flow_1 flow_2 flow_3 flow_4 flow_5 flow_6 helvo_register house_icon house_off how_it_works icon_fidelidad_footprint icon_leaf_footprint icon_tooltip_card_footprint icon_tooltip_header_footprint icon_usd_card_footprint image_modal_activate_footprint inversor meat_eco_illustration onboarding_01 onboarding_02 onboarding_03 transicion_perfil_activo_huella tree_eco_illustration tu_aporte_activated_footprint',
  ev: 'ambrel ambrel_adapter_ccs ambrel_adapter_chademo ambrel_adapter_type2 ambrel_charger ambrel_landing_placeholder ambrel_socket_chademo ambrel_socket_type2 calling_phone fast_time flash_ambrel flash_unavailable hand_ambrel help_center_woman icon_ambrel_add icon_barcode onboarding_ambrel organic_subscription orvel_ambrel orvel_ambrel_logo_white reloj_ambrel suscripciones timeout_box usd_unavailable',
  fuel: 'attendant_payment_method attenuator_trx brio_orvel_light car_gift charge_status_numeral_car check_button_filled coupon_100 coupon_20 coupon_30 coupon_50 holding_card loading_ending_charge_button no_payment_method_available onboarding_autoservicio onboarding_island pago_pendiente qemix_banner retry_payment tips_icon',
  home: 'animated_scan_btn attendant_icon_off attendant_icon_on attenuator_trx_rejected brio_orvel_icon cabify cellphone_icon_off cellphone_icon_on ctacupones ctapromociones default_hand_banner_logo devices_center google_maps help_desk_icon historical_icon icon_ambrel icon_catalogo_brio icon_cupones_brio icon_google_map icon_huella_de_carbono icon_invita_y_gana icon_misiones icon_nimbo_express icon_orvel_pay icon_parking_bar_open icon_points_plus icon_tindra icon_waze icon_zez logo_brio_orvel man_headset map_icon no_notifications_available no_promotion_placeholder notification_icon_menu notifications_message_filter orvel_world_logo pago_cuentas_icon pay_security_icon payment_icon poc_tindra_eds_coupon_placeholder point pump_icon_off pump_icon_on qr_help qr_ingreso_manual remesas_icon solar_energy_icon store_icon_off store_icon_on terms_conditions_icon uber waze whatsapp_icon',
  loyalty:
    'apporvel_brio_aliance_card_cencosud apporvel_brio_aliance_card_latam_pass apporvel_brio_aliance_card_sky_plus apporvel_brio_cencosud_points apporvel_brio_detail_latam_pass apporvel_brio_detail_sencosud apporvel_brio_detail_sky_plus apporvel_brio_latam_pass apporvel_brio_onboarding_active apporvel_brio_onboarding_discounts apporvel_brio_onboarding_missions apporvel_brio_sky_plus apporvel_brio_without_fidelity apporvel_header_home_brio brio_100_coupon brio_300_coupon brio_50_coupon brio_isotype check_ambrel_terms_false check_ambrel_terms_true coupon_100_mini coupon_20_mini coupon_30_mini coupon_50_mini exchange_confirmation exclusive_lumba exclusive_tindra gps_location_image icon_brio_flag icon_brio_number_coupons icon_brio_number_missions icon_brio_tag icon_brio_wallet icon_fidelity_brio_orvel icon_fidelity_driving_partner icon_fidelity_without_benefits icon_launcher_home_brio_alliance icon_launcher_home_brio_catalog icon_launcher_home_brio_coupons icon_launcher_home_brio_help icon_launcher_home_brio_missions icon_launcher_home_brio_promotions icon_logo_brio_points icon_logo_brio_sub_home icon_mission_flash icon_mission_flash_completed icon_mission_flash_single icon_mission_station icon_mission_station_completed icon_mission_store_completed img_brio_missions img_header_misiones img_mission_station_detail img_mission_store_detail in_progres_tab_icon item_image_not_available logo_orvel mail_icon no_coupons_available no_coupons_used orvel_logo_padding paid_by_dravi referral_gift sad_person sticker_lumba sticker_tindra tindra_orvel white_rocket',
  parking:
    'car go_to_my_location icon_car icon_discount icon_parking_mall icon_parking_money icon_parking_timer_symbol icono_banner_fijo img_payment_error img_pending_payments lock_banner mallcurico_icon malldelcentro_icon mallmarina_icon mallplaza_icon map marker_parking_mall_centro marker_parking_mall_curico marker_parking_mall_marina marker_parking_mall_plaza no_cars parking_background_modal parking_car_bar_open parking_car_error parking_permissions_modal privacy_info register_success warning_card warning_parking',
  payments:
    'atendedor banner card_header card_icon celular checktrx comercio_generico_icon company_ambrel company_falbo company_lumba company_orvel company_tindra corner_texture farmacia flash_disabled flash_enabled general gray_wallet green_point icon_falbo_burger icon_history_nimbo img_no_payment_method light_leaf_icon method_not_allowed mundo_orvel orvel_pay_label_checkout restaurant sin_transacciones star_disabled star_enabled supermercado surtidor tindra_eval tindra_no_payment_method_illustration usd_disabled usd_enabled voucher_bonus_points voucher_caducated_points voucher_catalog_points voucher_extra_points voucher_mission_points',
  remittances:
    'cl earth_error earth_success frame_orvel_pay insufficiente_balance_landscape moneda_icon money_circle money_phone people_outline planet_earth receipt send',
  stations:
    'advanced_filter ambrel_charger_expansion_panel delivery diesel direction electromobility_connector_ccs2 electromobility_connector_chademo electromobility_connector_gbt_ac electromobility_connector_gbt_dc electromobility_connector_socket_type_2 electromobility_connector_tesla electromobility_connector_type_1 electromobility_connector_type_2 gas93 gas95 gas97 gasolina93 gasolina95 gasolina97 gotomylocation gotomylocationinactive icon_aramco icon_atm_service icon_bathroom_service icon_default_location icon_enex icon_fast_power icon_favorite icon_favorite_check icon_filter icon_flame icon_flash icon_food_service icon_generic_station icon_item_favorite icon_lustrin_service icon_medium_power icon_oil_service icon_orvel icon_orvel_business icon_out_of_location icon_petrobras icon_shell icon_slow_power icon_ultra_fast_power icon_usd icon_wifi icon_without_permits item_map_ambrel item_map_generico item_map_orvel item_map_petrobras item_map_shell item_map_tindra kerosene map_filter marker_ambrel marker_generico marker_lumba marker_me marker_orvel marker_petrobras marker_shell marker_tindra petroleodiesel pin pin_aramco pin_aramco_disabled pin_enex pin_enex_disabled pin_generic_station pin_generic_station_disabled pin_orvel_station pin_orvel_station_disabled pin_petrobras pin_petrobras_disabled pin_shell pin_shell_disabled pin_tindra pin_tindra_disabled sort splash_final taxi tindra_marker truck',
  store:
    '4x_ornamentos 4x_seguimiento all_categories bebidas blue_cart brio_orvel_logo card_minus_sign card_plus_sign card_remove_sign cart coupon_placeholder delivery_header_img delivery_step_1_img delivery_step_2_img delivery_step_3_img delivery_step_4_img desayuno dog ecommerce_delivery_icon ecommerce_empty_cart ecommerce_landing_tindra ecommerce_landscape ecommerce_store_order_icon empty_cart empty_cart_logo escaner_nu_3x exclamation_green exclusiva fake_door_animation green_discount grey_exclamation_circle hamburguesas landing_tindrin_logo llevar location_icon_white location_services_icon logo_tindra logo_tindrin new_cart_icon no_alcohol no_redeemable_coupon no_stores_nearby noimagen5 onboarding_illustration onboarding_item_icon onboarding_scan_icon onboarding_timer_icon producto_autoservicio promotion_unavailable redeem_scanned_products request_user_location scan_item_image scanner_illustration servir snacks subhome_coupons_promo te telephone_icon tindra_cta_onboarding_step_one tindra_cta_onboarding_step_two tindra_home_icon tindra_illustration tindra_map tindra_not_found_illustration tindra_not_found_illustration_modal tindrin_evaluacion ubereats_delivery_icon vampiro zoom_in',
  transitCard:
    'add_zez_vector automatic_charge_zez barcode_scanner card_zez_vector clock money_hands rocket scan_barcode_gray_icon scan_barcode_icon schedule_recharge_icon square_error square_success stroke_icon success_screen_landscape traditional_charge_icon wallet zez_alt_landscape zez_card_outlined zez_logo',
  wallet:
    'account_info_share alert_circle_transparent alert_error_transparent avatar_bg awareness_hand_coins_logo banner_orvel_pay_negocios business_account_icon business_badge bussiness_data_opf calendar carnet_identity charge_confirmation charge_success_icon chat circle_alert_blue closed_account_orvel_pay closed_eye_icon coin_with_hand_icon commerce_home_transition contacts_agenda_icon declaration_form_icon declaration_of_funds_icon_file dotted generic_bank help_desk_message_icon help_desk_phone_icon hidden_balance_icon inactive_session_orvel_pay last_movements_transparent left_bubble lock_icon_onboarding message_icon new_account_onboarding onboarding_loading_fifth_page onboarding_loading_first_page onboarding_loading_fourth_page onboarding_loading_second_page onboarding_loading_third_page onboarding_opf onboarding_tcpp_opf opay_commerce_home_banner open_eye_icon orvel_pay_account_activate orvel_pay_icon_cash_transaction_success orvel_pay_new_account_success_page paper paper_error_icon pay_and_charge_icon pay_onboarding personal_account_icon personal_data_icon phone_warning pin_confirmation_opf pin_map_icon prepare_id qr_charge_onboarding qr_code_icon qr_payment reaction_icon refresh_balance remittance_icon rounded_blue_dollar_sign scan_icon shiny_wallet state_incoming terms_condition_modal terms_conditions_awareness texture timeout_transaction tindra_icon transfer_icon users_icon voucher_texture wallet_account_logo_bg wallet_bank wallet_bank_mini_icon wallet_bank_transfer_type wallet_card_type wallet_cash_withdrawal wallet_charge wallet_charge_card wallet_charge_cash wallet_contacts wallet_empty_no_payment_method wallet_eye_off wallet_eye_off_inactive wallet_eye_on wallet_final_config_activation wallet_first_recharge_header wallet_friends wallet_help_icon wallet_home_modal_icon wallet_kyc wallet_logo_red_blue wallet_mini_avatar wallet_onboarding_cash_payment wallet_onboarding_first_page wallet_onboarding_second_page wallet_onboarding_third_page wallet_onboarding_withdrawal wallet_opay_charge_success wallet_orvel_account_logo wallet_orvel_account_logo_inactive wallet_orvel_pay wallet_pay wallet_pin_change wallet_points_brio wallet_transfer wallet_with_card wallet_withdrawal_bank withdrawal_bookmark withdrawal_confirmation withdrawal_onboarding women',
}

/** Paths of the open icon set Lucide; LICENSE.txt beside this file. */
export const icons: Record<string, string> = {
  'arrow-down-up': 'M3 16 l4 4 4-4M7 20V4M21 8l-4-4-4 4M17 4v16',
  'arrow-left': 'M12 19l-7-7 7-7M19 12H5',
  'arrow-left-right': 'M8 3 4 7l4 4M4 7h16M16 21 l4-4-4-4M20 17H4',
  'arrow-right': 'M5 12h14M12 5 l7 7-7 7',
  'badge-percent':
    'M3.85 8.62a4 4 0 0 1 4.78-4.77 4 4 0 0 1 6.74 0 4 4 0 0 1 4.78 4.78 4 4 0 0 1 0 6.74 4 4 0 0 1-4.77 4.78 4 4 0 0 1-6.75 0 4 4 0 0 1-4.78-4.77 4 4 0 0 1 0-6.76M15 9l-6 6M9 9h.01M15 15h.01',
  banknote:
    'M4 6h16a2 2 0 0 1 2 2v8a2 2 0 0 1 -2 2h-16a2 2 0 0 1 -2 -2v-8a2 2 0 0 1 2 -2ZM10 12a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M6 12h.01M18 12h.01',
  bell: 'M10.268 21a2 2 0 0 0 3.464 0M3.262 15.326A1 1 0 0 0 4 17h16a1 1 0 0 0 .74-1.673C19.41 13.956 18 12.499 18 8A6 6 0 0 0 6 8c0 4.499-1.411 5.956-2.738 7.326',
  'briefcase-business':
    'M12 12h.01M16 6V4a2 2 0 0 0-2-2h-4a2 2 0 0 0-2 2v2M22 13a18.15 18.15 0 0 1-20 0M4 6h16a2 2 0 0 1 2 2v10a2 2 0 0 1 -2 2h-16a2 2 0 0 1 -2 -2v-10a2 2 0 0 1 2 -2Z',
  calendar: 'M8 2v3M16 2v3M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2ZM3 9h18',
  'calendar-clock':
    'M16 2v3M17 15.5v1.7l1 .625M21 8.936V5a2 2 0 0 0-2-2H5a2 2 0 0 0-2 2v14a2 2 0 0 0 2 2h3.935M3 9h9.873M8 2v3M12 17a5 5 0 1 0 10 0a5 5 0 1 0 -10 0',
  'calendar-days':
    'M8 2v3M16 2v3M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2ZM3 9h18M8 13h.01M12 13h.01M16 13h.01M8 17h.01M12 17h.01M16 17h.01',
  'calendar-plus': 'M16 18h6M16 2v3M19 15v6M21 11.5V5a2 2 0 0 0-2-2H5a2 2 0 0 0-2 2v14a2 2 0 0 0 2 2h8.3M3 9h18M8 2v3',
  car: 'M19 17h2c.6 0 1-.4 1-1v-3c0-.9-.7-1.7-1.5-1.9C18.7 10.6 16 10 16 10s-1.3-1.4-2.2-2.3c-.5-.4-1.1-.7-1.8-.7H5c-.6 0-1.1.4-1.4.9l-1.4 2.9A3.7 3.7 0 0 0 2 12v4c0 .6.4 1 1 1h2M5 17a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M9 17h6M15 17a2 2 0 1 0 4 0a2 2 0 1 0 -4 0',
  'car-front':
    'M21 8l-2 2-1.5-3.7A2 2 0 0 0 15.646 5H8.4a2 2 0 0 0-1.903 1.257L5 10 3 8M7 14h.01M17 14h.01M5 10h14a2 2 0 0 1 2 2v4a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-4a2 2 0 0 1 2 -2ZM5 18v2M19 18v2',
  'car-taxi-front':
    'M10 2h4M21 8l-2 2-1.5-3.7A2 2 0 0 0 15.646 5H8.4a2 2 0 0 0-1.903 1.257L5 10 3 8M7 14h.01M17 14h.01M5 10h14a2 2 0 0 1 2 2v4a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-4a2 2 0 0 1 2 -2ZM5 18v2M19 18v2',
  check: 'M20 6 9 17l-5-5',
  'chevron-down': 'M6 9 l6 6 6-6',
  'chevron-left': 'M15 18l-6-6 6-6',
  'chevron-right': 'M9 18 l6-6-6-6',
  'chevron-up': 'M18 15l-6-6-6 6',
  'chevrons-right': 'M6 17 l5-5-5-5M13 17 l5-5-5-5',
  circle: 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0',
  'circle-alert': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M12 8L12 12M12 16L12.01 16',
  'circle-check': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M16 9l-5.5 5.5L8 12',
  'circle-dollar-sign': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M16 8h-6a2 2 0 1 0 0 4h4a2 2 0 1 1 0 4H8M12 18V6',
  'circle-off': 'M2 2 l20 20M8.35 2.69A10 10 0 0 1 21.3 15.65M19.08 19.08A10 10 0 1 1 4.92 4.92',
  'circle-parking': 'M9 12h4a2 2 0 0 0 0-4H9.5a.5.5 0 0 0-.5.5V16M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0',
  'circle-plus': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M8 12h8M12 8v8',
  'circle-question-mark': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M9 9.5a3 2.5 0 0 1 6 0c0 2-2 2-3 3.5M12 17h.01',
  'circle-x': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M15 9l-6 6M9 9 l6 6',
  clock: 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M12 6v6l4 2',
  'clock-9': 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M12 6v6H8',
  coins: 'M13.744 17.736a6 6 0 1 1-7.48-7.48M15 6h1v4M6.134 14.768l.866-.5 2 3.464M10 8a6 6 0 1 0 12 0a6 6 0 1 0 -12 0',
  compass:
    'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M16.24 7.76l-1.804 5.411a2 2 0 0 1-1.265 1.265L7.76 16.24l1.804-5.411a2 2 0 0 1 1.265-1.265z',
  'contact-round':
    'M16 2v2M17.915 21a6 6 0 1 0-12 0M8 2v2M8 11a4 4 0 1 0 8 0a4 4 0 1 0 -8 0M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2Z',
  copy: 'M10 8h10a2 2 0 0 1 2 2v10a2 2 0 0 1 -2 2h-10a2 2 0 0 1 -2 -2v-10a2 2 0 0 1 2 -2ZM4 16c-1.1 0-2-.9-2-2V4c0-1.1.9-2 2-2h10c1.1 0 2 .9 2 2',
  'credit-card': 'M4 5h16a2 2 0 0 1 2 2v10a2 2 0 0 1 -2 2h-16a2 2 0 0 1 -2 -2v-10a2 2 0 0 1 2 -2ZM2 10L22 10M6 14h2',
  delete:
    'M10 5a2 2 0 0 0-1.344.519l-6.328 5.74a1 1 0 0 0 0 1.481l6.328 5.741A2 2 0 0 0 10 19h10a2 2 0 0 0 2-2V7a2 2 0 0 0-2-2zM12 9 l6 6M18 9l-6 6',
  'dollar-sign': 'M12 3v18M17 5H9.5a1 1 0 0 0 0 7h5a1 1 0 0 1 0 7H6',
  'door-closed-package':
    'M18 13v3M19 9V5a2 2 0 0 0-2-2H7a2 2 0 0 0-2 2v16M2 21h8M9 12h.01M15 13h6a1 1 0 0 1 1 1v6a1 1 0 0 1 -1 1h-6a1 1 0 0 1 -1 -1v-6a1 1 0 0 1 1 -1Z',
  download: 'M12 15V3M21 15v4a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-4M7 10 l5 5 5-5',
  droplet: 'M12 22a7 7 0 0 0 7-7c0-2-1-3.9-3-5.5s-3.5-4-4-6.5c-.5 2.5-2 4.9-4 6.5S5 13 5 15a7 7 0 0 0 7 7',
  'ellipsis-vertical':
    'M11 12a1 1 0 1 0 2 0a1 1 0 1 0 -2 0M11 5a1 1 0 1 0 2 0a1 1 0 1 0 -2 0M11 19a1 1 0 1 0 2 0a1 1 0 1 0 -2 0',
  'ev-charger':
    'M14 13h2a2 2 0 0 1 2 2v2a2 2 0 0 0 4 0v-6.998a2 2 0 0 0-.59-1.42L18 5M14 21V5a2 2 0 0 0-2-2H5a2 2 0 0 0-2 2v16M2 21h13M3 7h11M9 11l-2 3h3l-2 3',
  'external-link': 'M15 3h6v6M10 14 21 3M18 13v6a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2h6',
  eye: 'M2.062 12.348a1 1 0 0 1 0-.696 10.75 10.75 0 0 1 19.876 0 1 1 0 0 1 0 .696 10.75 10.75 0 0 1-19.876 0M9 12a3 3 0 1 0 6 0a3 3 0 1 0 -6 0',
  'eye-off':
    'M10.733 5.076a10.744 10.744 0 0 1 11.205 6.575 1 1 0 0 1 0 .696 10.8 10.8 0 0 1-1.444 2.49M14.084 14.158a3 3 0 0 1-4.242-4.242M17.479 17.499a10.75 10.75 0 0 1-15.417-5.151 1 1 0 0 1 0-.696 10.75 10.75 0 0 1 4.446-5.143M2 2 l20 20',
  'file-text':
    'M6 22a2 2 0 0 1-2-2V4a2 2 0 0 1 2-2h8a2.4 2.4 0 0 1 1.704.706l3.588 3.588A2.4 2.4 0 0 1 20 8v12a2 2 0 0 1-2 2zM14 2v5a1 1 0 0 0 1 1h5M10 9H8M16 13H8M16 17H8',
  'fingerprint-pattern':
    'M12 10a2 2 0 0 0-2 2c0 1.02-.1 2.51-.26 4M14 13.12c0 2.38 0 6.38-1 8.88M17.29 21.02c.12-.6.43-2.3.5-3.02M2 12a10 10 0 0 1 18-6M2 16h.01M21.8 16c.2-2 .131-5.354 0-6M5 19.5C5.5 18 6 15 6 12a6 6 0 0 1 .34-2M8.65 22c.21-.66.45-1.32.57-2M9 6.8a6 6 0 0 1 9 5.2v2',
  'flag-triangle-right': 'M6 22V2.8a.8.8 0 0 1 1.17-.71l11.38 5.69a.8.8 0 0 1 0 1.44L6 15.5',
  flame: 'M12 3q1 4 4 6.5t3 5.5a1 1 0 0 1-14 0 5 5 0 0 1 1-3 1 1 0 0 0 5 0c0-2-1.5-3-1.5-5q0-2 2.5-4',
  'fork-knife': 'M3 2v7c0 1.1.9 2 2 2h4a2 2 0 0 0 2-2V2M7 2v20M21 15V2a5 5 0 0 0-5 5v6c0 1.1.9 2 2 2zm0 0v7',
  fuel: 'M14 13h2a2 2 0 0 1 2 2v2a2 2 0 0 0 4 0v-6.998a2 2 0 0 0-.59-1.42L18 5M14 21V5a2 2 0 0 0-2-2H5a2 2 0 0 0-2 2v16M2 21h13M3 9h11',
  globe: 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M12 2a14.5 14.5 0 0 0 0 20 14.5 14.5 0 0 0 0-20M2 12h20',
  'hand-coins':
    'M11 15h2a2 2 0 1 0 0-4h-3c-.6 0-1.1.2-1.4.6L3 17M7 21 l1.6-1.4c.3-.4.8-.6 1.4-.6h4c1.1 0 2.1-.4 2.8-1.2l4.6-4.4a2 2 0 0 0-2.75-2.91l-4.2 3.9M2 16 l6 6M13.1 9a2.9 2.9 0 1 0 5.8 0a2.9 2.9 0 1 0 -5.8 0M3 5a3 3 0 1 0 6 0a3 3 0 1 0 -6 0',
  headset:
    'M3 11h3a2 2 0 0 1 2 2v3a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2zm0 0a9 9 0 1 1 18 0m0 0v5a2 2 0 0 1-2 2h-1a2 2 0 0 1-2-2v-3a2 2 0 0 1 2-2zM21 16v2a4 4 0 0 1-4 4h-5',
  heart:
    'M2 9.5a5.5 5.5 0 0 1 9.591-3.676.56.56 0 0 0 .818 0A5.49 5.49 0 0 1 22 9.5c0 2.29-1.5 4-3 5.5l-5.492 5.313a2 2 0 0 1-3 .019L5 15c-1.5-1.5-3-3.2-3-5.5',
  history: 'M3 12a9 9 0 1 0 9-9 9.75 9.75 0 0 0-6.74 2.74L3 8M3 3v5h5M12 7v5l4 2',
  house:
    'M15 21v-8a1 1 0 0 0-1-1h-4a1 1 0 0 0-1 1v8M3 10a2 2 0 0 1 .709-1.528l7-6a2 2 0 0 1 2.582 0l7 6A2 2 0 0 1 21 10v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z',
  'id-card':
    'M13 19a4 4 0 0 0-8 0M16 10h2M16 14h2M6 12a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M4 5h16a2 2 0 0 1 2 2v10a2 2 0 0 1 -2 2h-16a2 2 0 0 1 -2 -2v-10a2 2 0 0 1 2 -2Z',
  image:
    'M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2ZM7 9a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M21 15l-3.086-3.086a2 2 0 0 0-2.828 0L6 21',
  info: 'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M12 16v-4M12 8h.01',
  landmark:
    'M10 18v-7M11.119 2.205a2 2 0 0 1 1.762 0l7.84 3.846A.5.5 0 0 1 20.5 7h-17a.5.5 0 0 1-.22-.949zM14 18v-7M18 18v-7M3 22h18M6 18v-7',
  'layout-grid':
    'M4 3h5a1 1 0 0 1 1 1v5a1 1 0 0 1 -1 1h-5a1 1 0 0 1 -1 -1v-5a1 1 0 0 1 1 -1ZM15 3h5a1 1 0 0 1 1 1v5a1 1 0 0 1 -1 1h-5a1 1 0 0 1 -1 -1v-5a1 1 0 0 1 1 -1ZM15 14h5a1 1 0 0 1 1 1v5a1 1 0 0 1 -1 1h-5a1 1 0 0 1 -1 -1v-5a1 1 0 0 1 1 -1ZM4 14h5a1 1 0 0 1 1 1v5a1 1 0 0 1 -1 1h-5a1 1 0 0 1 -1 -1v-5a1 1 0 0 1 1 -1Z',
  leaf: 'M11 20a10 10 0 0 0 10-10 25.9 25.9 0 0 0-1.04-7.281 1 1 0 0 0-1.755-.325C15.833 5.5 13 5.5 9.8 6.1A7 7 0 0 0 11 20M2 21a5 5 0 0 1 2.911-4.544C7.613 15.212 8.351 15.24 11 13',
  'list-filter': 'M2 5h20M6 12h12M9 19h6',
  'loader-circle': 'M21 12a9 9 0 1 1-6.219-8.56',
  locate: 'M2 12L5 12M19 12L22 12M12 2L12 5M12 19L12 22M5 12a7 7 0 1 0 14 0a7 7 0 1 0 -14 0',
  'locate-fixed':
    'M2 12L5 12M19 12L22 12M12 2L12 5M12 19L12 22M5 12a7 7 0 1 0 14 0a7 7 0 1 0 -14 0M9 12a3 3 0 1 0 6 0a3 3 0 1 0 -6 0',
  'locate-off': 'M12 19v3M12 2v3M18.89 13.24a7 7 0 0 0-8.13-8.13M19 12h3M2 12h3M2 2 l20 20M7.05 7.05a7 7 0 0 0 9.9 9.9',
  lock: 'M5 11h14a2 2 0 0 1 2 2v7a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-7a2 2 0 0 1 2 -2ZM7 11V7a5 5 0 0 1 10 0v4',
  'lock-open': 'M5 11h14a2 2 0 0 1 2 2v7a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-7a2 2 0 0 1 2 -2ZM7 11V7a5 5 0 0 1 9.9-1',
  map: 'M14.106 5.553a2 2 0 0 0 1.788 0l3.659-1.83A1 1 0 0 1 21 4.619v12.764a1 1 0 0 1-.553.894l-4.553 2.277a2 2 0 0 1-1.788 0l-4.212-2.106a2 2 0 0 0-1.788 0l-3.659 1.83A1 1 0 0 1 3 19.381V6.618a1 1 0 0 1 .553-.894l4.553-2.277a2 2 0 0 1 1.788 0zM15 5.764v15M9 3.236v15',
  'map-pin':
    'M20 10c0 4.993-5.539 10.193-7.399 11.799a1 1 0 0 1-1.202 0C9.539 20.193 4 14.993 4 10a8 8 0 0 1 16 0M9 10a3 3 0 1 0 6 0a3 3 0 1 0 -6 0',
  'map-pinned':
    'M18 8c0 3.613-3.869 7.429-5.393 8.795a1 1 0 0 1-1.214 0C9.87 15.429 6 11.613 6 8a6 6 0 0 1 12 0M4.474 15h-.197a1 1 0 0 0-.969.753l-1.097 4.35a1.5 1.5 0 0 0 1.444 1.898L20.344 22a1.5 1.5 0 0 0 1.446-1.897l-1.098-4.35a1 1 0 0 0-.969-.753h-.197M10 8a2 2 0 1 0 4 0a2 2 0 1 0 -4 0',
  'message-circle':
    'M2.992 16.342a2 2 0 0 1 .094 1.167l-1.065 3.29a1 1 0 0 0 1.236 1.168l3.413-.998a2 2 0 0 1 1.099.092 10 10 0 1 0-4.777-4.719',
  'messages-square':
    'M16 10a2 2 0 0 1-2 2H6.828a2 2 0 0 0-1.414.586l-2.202 2.202A.71.71 0 0 1 2 14.286V4a2 2 0 0 1 2-2h10a2 2 0 0 1 2 2zM20 9a2 2 0 0 1 2 2v10.286a.71.71 0 0 1-1.212.502l-2.202-2.202A2 2 0 0 0 17.172 19H10a2 2 0 0 1-2-2v-1',
  minus: 'M5 12h14',
  'monitor-smartphone':
    'M10 14v4M18 5a2 2 0 0 0-2-2H4a2 2 0 0 0-2 2v7a2 2 0 0 0 2 2h7M7 18h4M17 9h3a2 2 0 0 1 2 2v8a2 2 0 0 1 -2 2h-3a2 2 0 0 1 -2 -2v-8a2 2 0 0 1 2 -2Z',
  moon: 'M20.985 12.486a9 9 0 1 1-9.473-9.472c.405-.022.617.46.402.803a6 6 0 0 0 8.268 8.268c.344-.215.825-.004.803.401',
  moped:
    'M18.16 14.12l-2.927-8.447A1 1 0 0 0 14.288 5H13M19 10a7 7 0 0 0-6.928 6M2 10h5.5a3 3 0 0 1 2.747 1.795l1.669 3.803A1 1 0 0 1 11.01 17H8M16 17a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M2 17a3 3 0 1 0 6 0a3 3 0 1 0 -6 0',
  navigation:
    'M10.03 15.76a3 3 0 0 0-1.8-1.8l-5.71-2.08a1 1 0 0 1 .1-1.8l17-7a1 1 0 0 1 1.3 1.3l-7 17a1 1 0 0 1-1.86-.04z',
  nfc: 'M6 8.32a7.43 7.43 0 0 1 0 7.36M9.46 6.21a11.76 11.76 0 0 1 0 11.58M12.91 4.1a15.91 15.91 0 0 1 .01 15.8M16.37 2a20.16 20.16 0 0 1 0 20',
  package:
    'M11 21.73a2 2 0 0 0 2 0l7-4A2 2 0 0 0 21 16V8a2 2 0 0 0-1-1.73l-7-4a2 2 0 0 0-2 0l-7 4A2 2 0 0 0 3 8v8a2 2 0 0 0 1 1.73zM12 22V12M3.29 7 12 12 20.71 7M7.5 4.27 l9 5.15',
  'package-check':
    'M12 22V12M16 17 l2 2 4-4M21 11.127V8a2 2 0 0 0-1-1.73l-7-4a2 2 0 0 0-2 0l-7 4A2 2 0 0 0 3 8v8a2 2 0 0 0 1 1.729l7 4a2 2 0 0 0 2 .001l1.32-.753M3.29 7 12 12l8.71-5M7.5 4.27 l8.997 5.148',
  pencil:
    'M21.174 6.812a1 1 0 0 0-3.986-3.987L3.842 16.174a2 2 0 0 0-.5.83l-1.321 4.352a.5.5 0 0 0 .623.622l4.353-1.32a2 2 0 0 0 .83-.497zM15 5 l4 4',
  phone:
    'M13.832 16.568a1 1 0 0 0 1.213-.303l.355-.465A2 2 0 0 1 17 15h3a2 2 0 0 1 2 2v3a2 2 0 0 1-2 2A18 18 0 0 1 2 4a2 2 0 0 1 2-2h3a2 2 0 0 1 2 2v3a2 2 0 0 1-.8 1.6l-.468.351a1 1 0 0 0-.292 1.233 14 14 0 0 0 6.392 6.384',
  'phone-call':
    'M13 2a9 9 0 0 1 9 9M13 6a5 5 0 0 1 5 5M13.832 16.568a1 1 0 0 0 1.213-.303l.355-.465A2 2 0 0 1 17 15h3a2 2 0 0 1 2 2v3a2 2 0 0 1-2 2A18 18 0 0 1 2 4a2 2 0 0 1 2-2h3a2 2 0 0 1 2 2v3a2 2 0 0 1-.8 1.6l-.468.351a1 1 0 0 0-.292 1.233 14 14 0 0 0 6.392 6.384',
  'plug-zap':
    'M6.3 20.3a2.4 2.4 0 0 0 3.4 0L12 18l-6-6-2.3 2.3a2.4 2.4 0 0 0 0 3.4ZM2 22 l3-3M7.5 13.5 10 11M10.5 16.5 13 14M18 3l-4 4h6l-4 4',
  plus: 'M5 12h14M12 5v14',
  'qr-code':
    'M4 3h3a1 1 0 0 1 1 1v3a1 1 0 0 1 -1 1h-3a1 1 0 0 1 -1 -1v-3a1 1 0 0 1 1 -1ZM17 3h3a1 1 0 0 1 1 1v3a1 1 0 0 1 -1 1h-3a1 1 0 0 1 -1 -1v-3a1 1 0 0 1 1 -1ZM4 16h3a1 1 0 0 1 1 1v3a1 1 0 0 1 -1 1h-3a1 1 0 0 1 -1 -1v-3a1 1 0 0 1 1 -1ZM21 16h-3a2 2 0 0 0-2 2v3M21 21v.01M12 7v3a2 2 0 0 1-2 2H7M3 12h.01M12 3h.01M12 16v.01M16 12h1M21 12v.01M12 21v-1',
  'receipt-text':
    'M13 16H8M14 8H8M16 12H8M4 3a1 1 0 0 1 1-1 1.3 1.3 0 0 1 .7.2l.933.6a1.3 1.3 0 0 0 1.4 0l.934-.6a1.3 1.3 0 0 1 1.4 0l.933.6a1.3 1.3 0 0 0 1.4 0l.933-.6a1.3 1.3 0 0 1 1.4 0l.934.6a1.3 1.3 0 0 0 1.4 0l.933-.6A1.3 1.3 0 0 1 19 2a1 1 0 0 1 1 1v18a1 1 0 0 1-1 1 1.3 1.3 0 0 1-.7-.2l-.933-.6a1.3 1.3 0 0 0-1.4 0l-.934.6a1.3 1.3 0 0 1-1.4 0l-.933-.6a1.3 1.3 0 0 0-1.4 0l-.933.6a1.3 1.3 0 0 1-1.4 0l-.934-.6a1.3 1.3 0 0 0-1.4 0l-.933.6a1.3 1.3 0 0 1-.7.2 1 1 0 0 1-1-1z',
  'refresh-cw':
    'M3 12a9 9 0 0 1 9-9 9.75 9.75 0 0 1 6.74 2.74L21 8M21 3v5h-5M21 12a9 9 0 0 1-9 9 9.75 9.75 0 0 1-6.74-2.74L3 16M8 16H3v5',
  rocket:
    'M12 15v5s3.03-.55 4-2c1.08-1.62 0-5 0-5M4.5 16.5c-1.5 1.26-2 5-2 5s3.74-.5 5-2c.71-.84.7-2.13-.09-2.91a2.18 2.18 0 0 0-2.91-.09M9 12a22 22 0 0 1 2-3.95A12.88 12.88 0 0 1 22 2c0 2.72-.78 7.5-6 11a22.4 22.4 0 0 1-4 2zM9 12H4s.55-3.03 2-4c1.62-1.08 5 .05 5 .05',
  scan: 'M3 7V5a2 2 0 0 1 2-2h2M17 3h2a2 2 0 0 1 2 2v2M21 17v2a2 2 0 0 1-2 2h-2M7 21H5a2 2 0 0 1-2-2v-2',
  'scan-barcode':
    'M3 7V5a2 2 0 0 1 2-2h2M17 3h2a2 2 0 0 1 2 2v2M21 17v2a2 2 0 0 1-2 2h-2M7 21H5a2 2 0 0 1-2-2v-2M8 7v10M12 7v10M17 7v10',
  'scan-line': 'M3 7V5a2 2 0 0 1 2-2h2M17 3h2a2 2 0 0 1 2 2v2M21 17v2a2 2 0 0 1-2 2h-2M7 21H5a2 2 0 0 1-2-2v-2M7 12h10',
  search: 'M21 21l-4.34-4.34M3 11a8 8 0 1 0 16 0a8 8 0 1 0 -16 0',
  send: 'M10.03 15.76a3 3 0 0 0-1.8-1.8l-5.71-2.08a1 1 0 0 1 .1-1.8l17-7a1 1 0 0 1 1.3 1.3l-7 17a1 1 0 0 1-1.86-.04zM20.7 3.3 9.34 14.66',
  share: 'M12 2v13M16 6l-4-4-4 4M4 12v8a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-8',
  'share-2':
    'M15 5a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M3 12a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M15 19a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M8.59 13.51L15.42 17.49M15.41 6.51L8.59 10.49',
  'shield-check':
    'M20 13c0 5-3.5 7.5-7.66 8.95a1 1 0 0 1-.67-.01C7.5 20.5 4 18 4 13V6a1 1 0 0 1 1-1c2 0 4.5-1.2 6.24-2.72a1.17 1.17 0 0 1 1.52 0C14.51 3.81 17 5 19 5a1 1 0 0 1 1 1zM9 12 l2 2 4-4',
  'shopping-bag':
    'M16 10a4 4 0 0 1-8 0M3.103 6.034h17.794M3.4 5.467a2 2 0 0 0-.4 1.2V20a2 2 0 0 0 2 2h14a2 2 0 0 0 2-2V6.667a2 2 0 0 0-.4-1.2l-2-2.667A2 2 0 0 0 17 2H7a2 2 0 0 0-1.6.8z',
  'shopping-basket':
    'M15 11l-1 9M19 11l-4-7M2 11h20M3.5 11 l1.6 7.4a2 2 0 0 0 2 1.6h9.8a2 2 0 0 0 2-1.6l1.7-7.4M4.5 15.5h15M5 11 l4-7M9 11 l1 9',
  'shopping-cart':
    'M2.05 2.05 l1.099-.028a1 1 0 0 1 1.008.815l2.69 14.347A1 1 0 0 0 7.83 18H18M4.563 5h16.435a1 1 0 0 1 .981 1.204l-1.026 6.226A2 2 0 0 1 18.962 14H6.25M16 20a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M6 20a2 2 0 1 0 4 0a2 2 0 1 0 -4 0',
  signpost:
    'M12 13v8M12 3v3M2.354 10.354a1.207 1.207 0 0 1 0-1.708l2.06-2.06A2 2 0 0 1 5.828 6h12.344a2 2 0 0 1 1.414.586l2.06 2.06a1.207 1.207 0 0 1 0 1.708l-2.06 2.06a2 2 0 0 1-1.414.586H5.828a2 2 0 0 1-1.414-.586z',
  'sliders-horizontal': 'M10 5H3M12 19H3M14 3v4M16 17v4M21 12h-9M21 19h-5M21 5h-7M8 10v4M8 12H3',
  smartphone: 'M8 2h8a2 2 0 0 1 2 2v16a2 2 0 0 1 -2 2h-8a2 2 0 0 1 -2 -2v-16a2 2 0 0 1 2 -2ZM12 18h.01',
  smile: 'M15 10V9M16.472 15a6 6 0 0 1-8.943 0M9 10V9M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0',
  sparkles:
    'M11.017 2.814a1 1 0 0 1 1.966 0l1.051 5.558a2 2 0 0 0 1.594 1.594l5.558 1.051a1 1 0 0 1 0 1.966l-5.558 1.051a2 2 0 0 0-1.594 1.594l-1.051 5.558a1 1 0 0 1-1.966 0l-1.051-5.558a2 2 0 0 0-1.594-1.594l-5.558-1.051a1 1 0 0 1 0-1.966l5.558-1.051a2 2 0 0 0 1.594-1.594zM20 2v4M22 4h-4M2 20a2 2 0 1 0 4 0a2 2 0 1 0 -4 0',
  square: 'M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2Z',
  'square-parking':
    'M9 12h4a2 2 0 0 0 0-4H9.5a.5.5 0 0 0-.5.5V16M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2Z',
  star: 'M11.525 2.295a.53.53 0 0 1 .95 0l2.31 4.679a2.12 2.12 0 0 0 1.595 1.16l5.166.756a.53.53 0 0 1 .294.904l-3.736 3.638a2.12 2.12 0 0 0-.611 1.878l.882 5.14a.53.53 0 0 1-.771.56l-4.618-2.428a2.12 2.12 0 0 0-1.973 0L6.396 21.01a.53.53 0 0 1-.77-.56l.881-5.139a2.12 2.12 0 0 0-.611-1.879L2.16 9.795a.53.53 0 0 1 .294-.906l5.165-.755a2.12 2.12 0 0 0 1.597-1.16z',
  store:
    'M15 21v-5a1 1 0 0 0-1-1h-4a1 1 0 0 0-1 1v5M17.774 10.31a1.12 1.12 0 0 0-1.549 0 2.5 2.5 0 0 1-3.451 0 1.12 1.12 0 0 0-1.548 0 2.5 2.5 0 0 1-3.452 0 1.12 1.12 0 0 0-1.549 0 2.5 2.5 0 0 1-3.77-3.248l2.889-4.184A2 2 0 0 1 7 2h10a2 2 0 0 1 1.653.873l2.895 4.192a2.5 2.5 0 0 1-3.774 3.244M4 10.95V19a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-8.05',
  target:
    'M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0M6 12a6 6 0 1 0 12 0a6 6 0 1 0 -12 0M10 12a2 2 0 1 0 4 0a2 2 0 1 0 -4 0',
  'ticket-percent':
    'M2 9a3 3 0 1 1 0 6v2a2 2 0 0 0 2 2h16a2 2 0 0 0 2-2v-2a3 3 0 1 1 0-6V7a2 2 0 0 0-2-2H4a2 2 0 0 0-2 2ZM9 9h.01M15 9l-6 6M15 15h.01',
  timer: 'M10 2L14 2M12 14L15 11M4 14a8 8 0 1 0 16 0a8 8 0 1 0 -16 0',
  toilet:
    'M7 12h13a1 1 0 0 1 1 1 5 5 0 0 1-5 5h-.598a.5.5 0 0 0-.424.765l1.544 2.47a.5.5 0 0 1-.424.765H5.402a.5.5 0 0 1-.424-.765L7 18M8 18a5 5 0 0 1-5-5V4a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v8',
  'trash-2': 'M10 11v6M14 11v6M19 6v14a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2V6M3 6h18M8 6V4a2 2 0 0 1 2-2h4a2 2 0 0 1 2 2v2',
  'triangle-alert': 'M21.73 18l-8-14a2 2 0 0 0-3.48 0l-8 14A2 2 0 0 0 4 21h16a2 2 0 0 0 1.73-3M12 9v4M12 17h.01',
  truck:
    'M14 18V6a2 2 0 0 0-2-2H4a2 2 0 0 0-2 2v11a1 1 0 0 0 1 1h2M15 18H9M19 18h2a1 1 0 0 0 1-1v-3.65a1 1 0 0 0-.22-.624l-3.48-4.35A1 1 0 0 0 17.52 8H14M15 18a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M5 18a2 2 0 1 0 4 0a2 2 0 1 0 -4 0',
  user: 'M19 21v-2a4 4 0 0 0-4-4H9a4 4 0 0 0-4 4v2M8 7a4 4 0 1 0 8 0a4 4 0 1 0 -8 0',
  'user-plus': 'M16 21v-2a4 4 0 0 0-4-4H6a4 4 0 0 0-4 4v2M5 7a4 4 0 1 0 8 0a4 4 0 1 0 -8 0M19 8L19 14M22 11L16 11',
  users:
    'M16 21v-2a4 4 0 0 0-4-4H6a4 4 0 0 0-4 4v2M16 3.128a4 4 0 0 1 0 7.744M22 21v-2a4 4 0 0 0-3-3.87M5 7a4 4 0 1 0 8 0a4 4 0 1 0 -8 0',
  wallet:
    'M19 7V4a1 1 0 0 0-1-1H5a2 2 0 0 0 0 4h15a1 1 0 0 1 1 1v4h-3a2 2 0 0 0 0 4h3a1 1 0 0 0 1-1v-2a1 1 0 0 0-1-1M3 5v14a2 2 0 0 0 2 2h15a1 1 0 0 0 1-1v-4',
  'wallet-cards':
    'M3 11h3.75a2 2 0 0 1 1.6.8l.45.6a4 4 0 0 0 6.4 0l.45-.6a2 2 0 0 1 1.6-.8H21M3 7h18M5 3h14a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2Z',
  wifi: 'M12 20h.01M2 8.82a15 15 0 0 1 20 0M5 12.859a10 10 0 0 1 14 0M8.5 16.429a5 5 0 0 1 7 0',
  x: 'M18 6 6 18M6 6 l12 12',
  zap: 'M15.914 4a1.5 1.5 0 0 0-2.474-1.561l-9 9A1.5 1.5 0 0 0 5.5 14h4.002a.5.5 0 0 1 .471.666L8.086 20a1.5 1.5 0 0 0 2.475 1.56l9-9A1.5 1.5 0 0 0 18.5 10h-3.997a.5.5 0 0 1-.472-.667z',
  'zoom-in': 'M3 11a8 8 0 1 0 16 0a8 8 0 1 0 -16 0M21 21L16.65 16.65M11 8L11 14M8 11L14 11',
}
