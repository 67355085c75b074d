/* What can be said about a purchase at each grade. Ids choose the icons. */

const category = (id: number, name: string, businesses: Record<string, string> = {}) => ({
  id,
  empresas: [
    {id, nombre: name, opciones: [], codigoEmpresa: 'GENERAL', tipoOrigen: null},
    ...Object.entries(businesses).map(([codigoEmpresa, nombre]) => ({
      id,
      nombre,
      opciones: [],
      codigoEmpresa,
      tipoOrigen: null,
    })),
  ],
})

const categories = [
  category(1, 'Atención', {TINDRA: 'Atención en tienda'}),
  category(2, 'Instalaciones', {ORVELCOMBUSTIBLE: 'Surtidor'}),
  category(3, 'Pago con la app'),
  category(4, 'Productos', {ORVELCOMBUSTIBLE: 'Tienda'}),
]

const descriptions = ['Pésima', 'Muy mala', 'Mala', 'Regular', 'Buena', 'Muy buena', 'Excelente']

export const grades = descriptions.map((descripcion, index) => ({nota: index + 1, descripcion, opciones: categories}))
