/*
 * Searches a fixed list of occupations for what the user types. The list is one string split at
 * `|`, so a name can't contain that sign. Matches are returned as they are written in the list,
 * such as "Enfermero/a", while the search gets the text of `bothForms`, because users type a whole
 * word and not the `/a`.
 */
import {findByName} from '@/values/findByName'

/** Common occupations in Chile. */
const occupations =
  `Abogado/a|Actor o actriz|Administrador/a de edificios|Administrador/a de empresas|Agricultor/a|Agrónomo/a|Analista de sistemas|Analista financiero/a|Arquitecto/a|Artesano/a|Artista visual|Asesor/a del hogar|Asistente administrativo/a|Asistente social|Auditor/a|Auxiliar de aseo|Bibliotecario/a|Biólogo/a|Bioquímico/a|Bombero/a|Cajero/a|Carpintero/a|Chef|Chofer de bus|Chofer de camión|Chofer de taxi o aplicación|Cocinero/a|Comerciante|Conserje|Constructor/a civil|Consultor/a|Contador/a|Corredor/a de propiedades|Corredor/a de seguros|Cuidador/a de personas|Dentista|Dependiente de tienda|Deportista|Desarrollador/a de software|Dibujante técnico|Diseñador/a de interiores|Diseñador/a gráfico/a|Dueño/a de casa|Economista|Educador/a de párvulos|Electricista|Empleado/a bancario/a|Empleado/a público/a|Empresario/a|Enfermero/a|Escritor/a|Estudiante|Farmacéutico/a|Fonoaudiólogo/a|Fotógrafo/a|Garzón o garzona|Gasfíter|Gendarme|Geólogo/a|Geógrafo/a|Gerente|Guardia de seguridad|Guía de turismo|Independiente|Ingeniero/a civil|Ingeniero/a comercial|Ingeniero/a en informática|Ingeniero/a industrial|Instructor/a|Investigador/a|Jardinero/a|Jubilado/a o pensionado/a|Kinesiólogo/a|Maestro/a de obras|Mecánico/a|Médico/a|Mensajero/a o repartidor/a|Militar|Minero/a|Modista|Músico/a|Notario/a|Nutricionista|Obrero/a|Operador/a de maquinaria|Panadero/a|Peluquero/a|Periodista|Pescador/a|Piloto|Pintor/a|Policía|Preparador/a físico/a|Productor/a audiovisual|Profesor/a|Profesor/a universitario/a|Programador/a|Psicólogo/a|Publicista|Químico/a|Recepcionista|Reponedor/a|Secretario/a|Sociólogo/a|Soldador/a|Técnico/a en enfermería|Técnico/a en informática|Telefonista|Terapeuta ocupacional|Trabajador/a agrícola|Trabajador/a social|Traductor/a|Transportista|Vendedor/a|Veterinario/a`.split(
    '|',
  )

/** Returns both forms of an occupation such as "Enfermero/a", for the search. */
const bothForms = (name: string) => `${name.replaceAll('/a', '')} ${name.replace(/o?\/a/g, 'a')}`

/**
 * For "Empleado/a público/a", `bothForms` gives "Empleado público Empleada pública": the first
 * half drops each `/a`, the second replaces it, with an `o` before it, by `a`. "Vendedor/a" has no
 * such `o` and gives "Vendedor Vendedora". A name without the mark, such as "Chef", is just
 * doubled, so irregular pairs have to be written out, as in "Actor o actriz".
 */
export const findOccupations = (text: string) => findByName(text, occupations, bothForms)
