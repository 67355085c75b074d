/** The code stands inside, the reason outside and the detail inside. */
export const answer = (codigo_respuesta: number, user_message = '', detail = '') => ({
  statusCode: '200',
  data: {status_code: '200', user_message, data: {codigo_respuesta, user_message: detail}},
})
