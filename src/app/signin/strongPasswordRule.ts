/** At least eight characters, with a digit, a lower-case and an upper-case letter of the plain alphabet. */
export const strongPasswordRule = /^(?=.*[0-9])(?=.*[a-z])(?=.*[A-Z]).{8,}$/;
