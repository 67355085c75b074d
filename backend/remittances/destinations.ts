import {picture} from '../server/links'

const field = (key: string, label: string, tipo: string, {max = 40, help = '', allowed = {}} = {}) => ({
  nombre_campo: key,
  label,
  tipo,
  key,
  descripcion: '',
  help_text: help,
  validaciones: {
    mandatorio: 1,
    min_length: 2,
    max_length: max,
    valores_permitidos: Object.entries(allowed).map(([code, value]) => ({key: code, value})),
    activo: 1,
  },
})

const names = [
  field('Cdtr.StrdNm.FirstNm', 'Nombre', '001'),
  field('Cdtr.StrdNm.LastNm', 'Apellido', '001'),
  field('Cdtr.Id.PrvtId.Othr.Id', 'Número de documento', '003', {max: 15}),
]
const address = [field('Cdtr.PstlAdr.TwnNm', 'Ciudad', '001'), field('Cdtr.PstlAdr.StrtNm', 'Dirección', '003')]
const account = (banks: Record<string, string>) => [
  field('CdtrAgt.FinInstnId.ClrSysMmbId.MmbId', 'Banco', '000', {allowed: banks}),
  field('CdtrAcct.Id.Othr.Id', 'Número de cuenta', '002', {max: 20, help: 'Sin puntos ni guiones'}),
]

const destination = (pais: string, modalidad: string, moneda: string, more: object) => ({
  pais_destino_modalidad_destino_moneda_destino: `${pais}_${modalidad}_${moneda}`,
  tipo_remesa: 'B2C',
  moneda_origen: 'CLP',
  moneda_destino: moneda,
  pais_destino: pais,
  modalidad_destino: modalidad,
  montos_fijos: [20_000, 50_000, 100_000],
  estado: 'ACTIVA',
  monto_minimo: 5000,
  monto_maximo: 1_500_000,
  sla_label: 'Llega en minutos',
  resumen_formulario: {
    resumen_titulo: 'Datos de tu destinatario',
    texto_boton: 'Confirmar',
    activo: 1,
    resumen_datos: [{titulo: 'Datos personales', campos: ['Cdtr.StrdNm.FirstNm', 'Cdtr.StrdNm.LastNm']}],
    resumen_compartir: {mensaje_texto: 'Estos son los datos de mi transferencia', es_exportable: 1},
  },
  banner: {},
  ...more,
})

/** Where money can be sent, and what has to be known of the person there. */
export const destinations = [
  destination('PER', 'BANK_ACCOUNT', 'PEN', {
    label_pais: 'Perú',
    logo: picture('landmark'),
    label_modalidad: 'Cuenta bancaria',
    sugerido: 1,
    formulario_destinatario: {
      PERSONAL: names,
      DIRECCION: address,
      BANCARIO: account({'002': 'Banco del Sur', '011': 'Banco Andino'}),
    },
    sla_detalle: {boton: 'Entendido', bancos: [{banco: 'Banco del Sur', sla: '10 minutos'}]},
  }),
  destination('COL', 'CASH_PICKUP', 'COP', {
    label_pais: 'Colombia',
    logo: picture('hand-coins'),
    label_modalidad: 'Retiro en efectivo',
    formulario_destinatario: {PERSONAL: names, DIRECCION: address, BANCARIO: []},
    banner: {
      mensaje: 'Retira con tu documento',
      icono: picture('id-card'),
      half_modal: {
        titulo: 'Retiro en efectivo',
        bajada: 'Tu destinatario necesita su documento y el código de la transferencia.',
        url_imagen: picture('hand-coins'),
      },
    },
  }),
]
