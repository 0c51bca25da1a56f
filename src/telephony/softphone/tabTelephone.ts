const key = "tarvix.telephony.instance";
let own = "";

/**
 * The name by which the exchange knows this tab's telephone again: after a reload, or over a new line, it takes the
 * place of its former registration. It is stored only between two pages of the tab, so that a copied tab, whose storage
 * is copied too, is a telephone of its own.
 */
export function tabTelephone(): string {
  if (own) return own;
  own = sessionStorage.getItem(key) || crypto.randomUUID();
  const forget = () => sessionStorage.removeItem(key);
  forget();
  window.addEventListener("pageshow", forget);
  window.addEventListener("pagehide", () => sessionStorage.setItem(key, own));
  return own;
}
