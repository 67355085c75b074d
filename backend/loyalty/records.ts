/* The records of the loyalty programme, with the keys of the protocol. */

export interface Coupon {
  IdCupon: number
  cuponId: string
  /**
   * `isValid` compares this as text with `dateTime(now)`, so it needs the same format. A coupon
   * whose expiry equals the current time is no longer valid.
   */
  FechaExpiracion: string
  /**
   * The pesos that are left. `settleSale` subtracts the discount, which `couponOfSale` caps at
   * this balance.
   */
  SaldoCupon: number
  CodigoImagen: string
  CodigoImagenGrande: string
  CodigoTipoCupon: string
  DescripcionCupon: string
  DescripcionTipoCupon: string
  DescripcionCuponLarga: string
  ValorInicialCupon: number
  FechaCreacion: string
  /**
   * Only 'DISPONIBLE' passes `isValid`. `settleSale` sets 'AJUSTADO' when the balance is used up,
   * and after the first use for types other than 'CUPON_GIF'.
   */
  Estado: 'DISPONIBLE' | 'AJUSTADO'
  /**
   * `couponOfSale` finds the coupon by this code, not by its ids.
   */
  CodigoQrCupon: string
  codigoEmpresa_validacion: string[]
  codigoCliente_validacion?: string[]
  TituloCupon: string
  SaldoInicial: number
  /** Groups of SKUs. Stores accept the coupon for one product of each group. */
  productos: string[][]
}

export interface Promotion {
  IdPromocion: number
  codigoPromocion: string
  CodigoImagen: string
  CodigoImagenGrande: string
  CodigoTipoPromocion: string
  FechaCreacion: string
  FechaExpiracion: string
  DescripcionPromocion: string
  DescripcionPromocionLarga: string
  TituloPromocion: string
  codigoEmpresa_validacion: string[]
  codigoCliente_validacion: string[]
  /**
   * Set for promotions with a link, whose `productos` are empty.
   */
  BotonCallToAction?: {accion: string; textoBoton: string; mostrar: '0' | '1'; url: string}
  MostrarEnHome: '0' | '1'
  productos: string[][]
}

export interface Mission {
  codigoMision: string
  codigoTipoMision: string
  tituloMision: string
  descripcionPromocion: string
  descripcionPromocionLarga: string
  codigoImagen: string
  codigoImagenGrande: string
  recompensaMision: string
  metas: {tipo: 'COMBUSTIBLE' | 'TIENDA'; cantidadMeta: number; cantidadAcumulada: number}[]
  estadoMision: 'DISPONIBLE' | 'EN_PROGRESO' | 'COMPLETADA'
  fechaInicio: string
  fechaFin: string
  periodoComprasHoras: number
}
