/** 56911111111 as people write it: "+56 9 1111 1111". What is no mobile number of Chile only gets its plus. */
export const formatPhone = (phone: number | string) =>
  `+${phone}`.replace('++', '+').replace(/^\+569(\d{4})(\d{4})$/, '+56 9 $1 $2')
