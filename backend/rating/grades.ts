/* The categories and reasons for each grade. The app chooses the icons by id. */

const category = (id: number, name: string, topics: string[], businesses: Record<string, string> = {}) => ({
  id,
  empresas: [
    {id, nombre: name, opciones: topics, codigoEmpresa: 'GENERAL', tipoOrigen: null},
    ...Object.entries(businesses).map(([codigoEmpresa, nombre]) => ({
      id,
      nombre,
      opciones: topics,
      codigoEmpresa,
      tipoOrigen: null,
    })),
  ],
})

/**
 * Each category starts with a `GENERAL` entry, and named businesses add entries with the same id
 * and topics. Category 1 thus has two, Atención and, for `TINDRA`, Atención en tienda.
 */
const categories = [
  category(1, 'Atención', ['Amabilidad', 'Tiempo de espera', 'Ayuda con la app'], {TINDRA: 'Atención en tienda'}),
  category(2, 'Instalaciones', ['Limpieza', 'Iluminación', 'No funcionaba'], {ORVELCOMBUSTIBLE: 'Surtidor'}),
  category(3, 'Pago con la app', ['Rapidez', 'Claridad', 'Tuve un error']),
  category(4, 'Productos', ['Variedad', 'Precio', 'Calidad'], {ORVELCOMBUSTIBLE: 'Tienda'}),
]

/**
 * The position gives the grade: Pésima becomes 1 and Excelente 7. `saveRating` accepts exactly
 * this range.
 */
const descriptions = ['Pésima', 'Muy mala', 'Mala', 'Regular', 'Buena', 'Muy buena', 'Excelente']

/**
 * All grades share one `categories` array, so changing it through one grade changes it for all.
 */
export const grades = descriptions.map((descripcion, index) => ({nota: index + 1, descripcion, opciones: categories}))
