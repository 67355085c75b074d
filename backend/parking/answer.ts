/** Builds a response with the reason in the outer message and the detail in the inner one. */
export const answer = (codigo_respuesta: number, user_message = '', detail = '') => ({
  statusCode: '200',
  data: {status_code: '200', user_message, data: {codigo_respuesta, user_message: detail}},
})
