/** Colours of food, beside those that all drawings use. */
export const foodInk = {
  crust: '#cf8a42',
  crumb: '#f6c587',
  cream: '#fff3dc',
  meat: '#7a3f22',
  lettuce: '#2fc884',
  chicken: '#f0d5a0',
  avocado: '#9ccc52',
  mayonnaise: '#fffdf5',
  tomato: '#e5533f',
}
