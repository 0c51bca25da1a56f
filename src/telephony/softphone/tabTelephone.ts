const key = "tarvix.telephony.instance";
let own = "";

/**
 * The name by which the exchange knows this tab's telephone again: after a reload, or over a new line, it takes the
 * place of its former registration. It is stored only between two pages of the tab, so that a copied tab, whose storage
 * is copied too, is a telephone of its own.
 */
export function tabTelephone(): string {
  if (own) return own;
  const store = (write: (storage: Storage) => void) => () => {
    try {
      write(sessionStorage);
    } catch {
      // The next page is a new telephone then.
    }
  };
  store((storage) => {
    own = storage.getItem(key) ?? "";
  })();
  own ||= crypto.randomUUID();
  const forget = store((storage) => storage.removeItem(key));
  forget();
  window.addEventListener("pageshow", forget);
  window.addEventListener(
    "pagehide",
    store((storage) => storage.setItem(key, own)),
  );
  return own;
}
