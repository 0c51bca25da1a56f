/**
 * Supplies the names and streets from which invented customers and groups are put together. The
 * two long lists are written as running text and split at any white space, line breaks included,
 * so each name has to be a single word: "Ana Maria" would become two entries.
 */
const words = (text: string) => text.trim().split(/\s+/);

/** A woman's and a man's name by turns, so that pictures can follow. */
export const firstNames = words(`
  Adriana Alexandre Aline Anderson Beatriz Arthur Bianca Caio Camila César Carolina Cláudio Cecília Danilo
  Débora Diego Eduarda Edson Eliane Emerson Fernanda Everton Flávia Felipe Gabriela Fernando Giovana Gilberto
  Heloísa Guilherme Isabela Henrique Jéssica Hugo Joana Ivan Juliana Jonas Larissa José Letícia Júlio
  Lorena Leonardo Luciana Luan Luiza Lucas Marcela Marcelo Márcia Mateus Marta Murilo Natália Nelson
  Patrícia Otto Priscila Paulo Rafaela Pedro Regina Rafael Renata Rodrigo Rosana Samuel Sabrina Sérgio
  Silvana Tiago Simone Valdir Tatiana Vinícius Vanessa Wagner Vera Wesley Yasmin Yuri`);

/**
 * `seedCrowd` takes two of these for each customer, so the length counts squared: 82 first names
 * and 51 last names give 82 * 51 * 51 = 213,282 full names. Below 50,000 its customers would begin
 * to share names.
 */
export const lastNames = words(`
  Aguiar Almeida Amaral Andrade Araújo Barbosa Barros Batista Borges Brito Cardoso Carvalho Castro Coelho
  Correia Dias Dutra Esteves Farias Ferraz Freitas Galvão Gomes Guedes Lacerda Leal Macedo Machado
  Maciel Marques Martins Medeiros Melo Moraes Moura Neves Nogueira Pacheco Paiva Peixoto Pereira Pinheiro
  Ribeiro Sales Santana Siqueira Soares Teixeira Vargas Vidal Xavier`);

export const groupNames = [
  "Condomínio Bela Vista",
  "Condomínio Parque das Águas",
  "Escola Criativa · Informática",
  "Associação Rural do Vale",
  "Edifício Monte Azul",
  "Moradores da Rua das Palmeiras",
  "Lojistas do Centro",
  "Residencial Ipê Amarelo",
];

export const streets = [
  "Rua das Acácias",
  "Rua Sete de Abril",
  "Avenida dos Ipês",
  "Rua do Pomar",
  "Travessa da Estação",
  "Avenida Central",
  "Rua Nova Esperança",
  "Rua dos Girassóis",
];
