/** Each answer is a list of paragraphs. */
const entries: {question: string; answer: string[]}[] = [
  {
    question: '¿Cómo activo la compensación automática de mi huella de carbono?',
    answer: [
      '¡Es muy simple! Solo sigue estos pasos:',
      'Ingresa a la configuración de tu huella de carbono desde la App Orvel.',
      'Haz clic en, “Activar programa”',
      'Por último, presiona el botón “Confirmar activación” y quedará todo listo para compensar tu huella 💚🌳',
    ],
  },
  {
    question: '¿Qué es la huella de carbono?',
    answer: [
      'La huella de carbono es una medida que refleja la cantidad de gases de efecto invernadero (GEI) emitidos a la atmósfera como resultado de las actividades humanas. Estos gases, expresados en kilogramos de dióxido de carbono equivalente (kg CO2e), contribuyen al cambio climático y su cálculo permite entender el impacto ambiental de nuestras acciones diarias 🌎',
    ],
  },
  {
    question: '¿Cómo se calcula la huella de carbono?',
    answer: [
      'A cada una de las emisiones de gases de efecto invernadero de combustibles, se les asignó un factor de emisión expresado en Kg CO2e/L (kilogramos de dióxido de carbono equivalente por litro).',
      'Para calcular la huella de carbono de nuestros clientes, se multiplica este factor por la cantidad de litros adquiridos, expresando el resultado en kg CO2e.',
    ],
  },
  {
    question: '¿Cómo se financia la compensación de mi huella de carbono?',
    answer: [
      'La huella se compensa mediante financiamiento de bonos de carbono (método para reducir emisiones de gases de efecto invernadero).',
      'Al participar, se neutralizan las emisiones de la compra de combustible, aportando el 50% del valor del bono, nosotros contribuimos con el otro 50% para completar la compensación del 100% de tu huella 🌎💚',
    ],
  },
  {
    question: '¿Cómo se calcula el precio de compensación del diesel y combustibles?',
    answer: [
      'Para calcular el precio, partimos desde la compra de bonos de carbono de proyectos sustentables, y para ello hay 2 pasos a seguir 👇🏻',
      'Se calcula el costo ponderado de toda la cartera de combustible.',
      'Se le asigna un valor a cada combustible según la cantidad de emisión de carbono.',
      '¡Juntos por reducir nuestra huella! 🍀',
    ],
  },
  {
    question: '¿Qué son los bonos de carbono?',
    answer: [
      'Los bonos de carbono son certificados que representan una tonelada de CO2e que se ha evitado emitir o se ha eliminado de la atmósfera gracias a proyectos sustentables. Estos proyectos pueden ser energéticos, como solar o eólico; o forestales, como conservación y reforestación. Al comprarlos, ayudamos a compensar las emisiones que generamos y a combatir el cambio climático.',
    ],
  },
  {
    question: '¿Cómo se elige qué bonos de carbono comprar?',
    answer: [
      'Buscamos mantener una cartera de bonos de acuerdo a los lineamientos estratégicos de la compañía.',
      'Nuestros bonos corresponden a proyectos energéticos, solares o eólicos y forestales, de conservación o reforestación. 🌱🌲',
      'Privilegiamos proyectos nacionales para potenciar la inversión en el país y de proyectos latinoamericanos para fomentar el desarrollo regional. 💚',
      'Se asegura el cumplimiento de los mayores estándares de verificación de bonos de carbono. Para asegurar que la reducción de CO2 sea real y auditada.',
    ],
  },
  {
    question: '¿Qué gana Orvel al compensar mi huella?',
    answer: [
      'Este tipo de iniciativas no beneficia a la empresa tributariamente.',
      'Nuestra meta como empresa es llegar al carbono neutralidad para el 2030 💚',
      'Parte de ese compromiso es aportar en la huella de nuestros clientes para incentivar el cuidado y protección del medioambiente, además de combatir los efectos del cambio climático 🌎',
    ],
  },
  {
    question: '¿Qué significa que mi carga sea carbono neutral?',
    answer: [
      'Que tu carga sea carbono neutral significa que las emisiones de gases de efecto invernadero generadas por tu consumo de combustible han sido compensadas en su totalidad 🌱. Esto se logra a través de la compra de bonos de carbono, que financian proyectos sustentables como reforestación o energías renovables, evitando o absorbiendo la misma cantidad de CO₂ que se emitió con tu carga. ¡Así reduces tu impacto en el planeta! 💚🌎',
    ],
  },
  {
    question: '¿Cómo sé cuánto es mi aporte?',
    answer: [
      'Puedes conocer tu aporte revisando la cantidad de emisiones de CO₂ compensadas con cada carga de combustible, desde la sección de “Huella de carbono” en tu app Orvel. Además, en esa misma sección podrás visualizar ecoequivalencias que te ayudarán a dimensionar el impacto de tu aporte ¡Cada acción cuenta! 🍃💡',
    ],
  },
  {
    question: '¿Qué son las ecoequivalencias?',
    answer: [
      'Las ecoequivalencias te ayudan a visualizar el impacto positivo que generas al compensar tu huella de carbono. En lugar de hablar en toneladas de CO₂ (que pueden ser difíciles de imaginar), las traducimos a referencias más cercanas, como la cantidad de árboles absorbiendo CO₂ durante un año, el número de botellas plásticas recicladas o el ahorro en consumo de carne. 🌍🌿',
      'Así, puedes ver de manera concreta cómo tu aporte suma al cuidado del planeta. ¡Cada acción cuenta! ♻️',
    ],
  },
]

/**
 * Joins each answer's paragraphs with a blank line, so a screen can show an answer as a single
 * text. The first answer has four paragraphs and becomes one string with three blank lines in it,
 * while an answer of one paragraph stays as it is. The questions keep the order of the list above.
 * This runs once, when the module is loaded, so every importer shares the same array and should
 * not change it. To add a paragraph, add a string to the answer's list and leave the line breaks
 * to this step.
 */
export const questions = entries.map(({question, answer}) => ({question, answer: answer.join('\n\n')}))
