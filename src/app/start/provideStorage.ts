/** The browser's storage, with room for what it refuses: that lasts as long as the page. */
class PageStorage implements Storage {
  private readonly refused = new Map<string, string>();
  constructor(private readonly kept?: Storage) {}

  private keys(): string[] {
    const { kept, refused } = this;
    const places = Array.from({ length: kept?.length ?? 0 }, (_, place) => kept?.key(place) ?? "");
    return [...new Set([...places, ...refused.keys()])];
  }
  get length() {
    return this.keys().length;
  }
  key = (place: number) => this.keys()[place] ?? null;
  getItem = (key: string) => this.refused.get(key) ?? this.kept?.getItem(key) ?? null;
  setItem = (key: string, value: string) => {
    this.refused.set(key, String(value));
    if (!this.kept) return;
    try {
      this.kept.setItem(key, value);
      this.refused.delete(key);
    } catch {
      // Full, or shut by the browser's settings.
    }
  };
  removeItem = (key: string) => {
    this.refused.delete(key);
    this.kept?.removeItem(key);
  };
  clear = () => {
    this.refused.clear();
    this.kept?.clear();
  };
}

type Name = "localStorage" | "sessionStorage";

/** As much as a session takes, so that one that is nearly full counts as full. */
const trial = "x".repeat(4000);

function keeps(name: Name): boolean {
  try {
    window[name].setItem("tarvix:trial", trial);
    window[name].removeItem("tarvix:trial");
    return true;
  } catch {
    return false;
  }
}

function readable(name: Name): Storage | undefined {
  try {
    window[name].getItem("");
    return window[name];
  } catch {
    return undefined;
  }
}

/**
 * Strict browsers refuse the storage, above all to a page that another site frames; others let it be read and
 * keep nothing, or are full. Nobody who works here has to care.
 */
export function provideStorage(): void {
  for (const name of ["localStorage", "sessionStorage"] as const) {
    if (keeps(name)) continue;
    Object.defineProperty(window, name, { configurable: true, value: new PageStorage(readable(name)) });
  }
}
