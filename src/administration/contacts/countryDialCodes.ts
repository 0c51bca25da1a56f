/**
 * Builds the table of countries that splitNumber searches to find where a number belongs. Each row
 * of digits, name and two letters becomes one entry, with "+" put before the digits and the
 * letters turned into a flag by shifting their character codes: "B" is 66, and 0x1f1a5 more gives
 * 0x1f1e7, the regional indicator for B.
 */
interface Country {
  /** "+" and the digits that a number of this country begins with. */
  code: string;
  /**
   * Written in Portuguese; "+1" and "+7" each stand for two countries in a single entry, whose
   * flag is that of one.
   */
  name: string;
  flag: string;
}

/** A country's flag is its two letters, written with the characters that stand for flags. */
const flagOf = (letters: string) =>
  String.fromCodePoint(...[...letters].map((letter) => 0x1f1a5 + letter.charCodeAt(0)));

/**
 * Digits are written without "+". Since splitNumber takes the first code that matches, a new row
 * must not begin another: a "59" above "591" would claim Bolivia's numbers and leave a stray 1 in
 * front of them.
 */
const countries: [digits: string, name: string, letters: string][] = [
  ["55", "Brasil", "BR"],
  ["1", "EUA/Canadá", "US"],
  ["52", "México", "MX"],
  ["54", "Argentina", "AR"],
  ["56", "Chile", "CL"],
  ["57", "Colômbia", "CO"],
  ["51", "Peru", "PE"],
  ["591", "Bolívia", "BO"],
  ["595", "Paraguai", "PY"],
  ["598", "Uruguai", "UY"],
  ["593", "Equador", "EC"],
  ["58", "Venezuela", "VE"],
  ["351", "Portugal", "PT"],
  ["34", "Espanha", "ES"],
  ["49", "Alemanha", "DE"],
  ["33", "França", "FR"],
  ["39", "Itália", "IT"],
  ["44", "Reino Unido", "GB"],
  ["31", "Holanda", "NL"],
  ["32", "Bélgica", "BE"],
  ["41", "Suíça", "CH"],
  ["43", "Áustria", "AT"],
  ["45", "Dinamarca", "DK"],
  ["46", "Suécia", "SE"],
  ["47", "Noruega", "NO"],
  ["358", "Finlândia", "FI"],
  ["7", "Rússia/Cazaquistão", "RU"],
  ["86", "China", "CN"],
  ["81", "Japão", "JP"],
  ["82", "Coreia do Sul", "KR"],
  ["91", "Índia", "IN"],
  ["61", "Austrália", "AU"],
  ["64", "Nova Zelândia", "NZ"],
  ["27", "África do Sul", "ZA"],
  ["20", "Egito", "EG"],
  ["971", "Emirados Árabes", "AE"],
  ["966", "Arábia Saudita", "SA"],
  ["972", "Israel", "IL"],
  ["90", "Turquia", "TR"],
  ["60", "Malásia", "MY"],
  ["65", "Singapura", "SG"],
  ["66", "Tailândia", "TH"],
  ["84", "Vietnã", "VN"],
  ["62", "Indonésia", "ID"],
  ["63", "Filipinas", "PH"],
  ["212", "Marrocos", "MA"],
  ["234", "Nigéria", "NG"],
  ["254", "Quênia", "KE"],
];

/** Where customers' numbers come from; no code begins another one. */
export const countryDialCodes: readonly Country[] = countries.map(([digits, name, letters]) => ({
  code: `+${digits}`,
  name,
  flag: flagOf(letters),
}));
