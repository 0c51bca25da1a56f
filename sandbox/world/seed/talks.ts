/**
 * What customers of an internet provider and its agents say to each other. A line begins with "<" (the
 * customer) or ">" (the agent); "|" parts ways to say it, of which one is taken, and a file stands in
 * square brackets.
 */
export interface Talk {
  /**
   * Written exactly like a name in `queues` of the setup, accents included, since "Instalação" and
   * "Instalacao" are different strings to a comparison. The talks are spread unevenly over the
   * queues: five each for Suporte and Financeiro, two each for Instalação and Comercial, and one
   * for Cancelamento. An even pick among all fifteen would therefore land in Suporte one time in
   * three, and in Cancelamento one time in fifteen. Adding a talk shifts these shares.
   */
  queue: string;
  /**
   * Names from `tags` of the setup, spelled the same way. More than half of the talks have none,
   * and there the field is absent, not an empty list, so code that loops over it needs a fallback.
   * Each of the five tags occurs in at least one talk; "Negociação" and "Visita agendada" occur in
   * two.
   */
  tags?: string[];
  /**
   * The mark stands once, before the first wording, and holds for all of them. Whoever picks a
   * wording has to keep it: `readLine` takes a line without a mark as the customer's, so the
   * second half of "> A | B" taken alone would change sides. `readLine` also copies "|" and words
   * in braces such as {nome} as they are, so both must be settled before a line reaches it. A file
   * counts only at the start of the text. "> [fatura.pdf] Aqui está" becomes a document with that
   * caption, while "< [joia.webp]" becomes a sticker whose body is the file name.
   */
  lines: string[];
}

/**
 * Every talk is opened by the customer, but the sides need not alternate: a customer may send a
 * photograph right after the first complaint, and an agent may write twice in a row. Who has the
 * last word matters when `say` is told that lines are unread, because it counts as read whatever
 * has an agent's line after it. The talk about the second copy of a bill ends with "< Recebi,
 * obrigada", so that one line would stay unread. The talk about paying by Pix ends with the agent,
 * so nothing in it would.
 */
export const talks: Talk[] = [
  {
    queue: "Suporte",
    lines: [
      "< Boa tarde, minha internet está muito lenta desde cedo | Oi, a internet aqui tá uma carroça hoje | Pessoal, pago {plano} e não chega nem perto disso",
      "< [velocidade.png] Olha o teste que acabei de fazer | Nem vídeo abre direito",
      "> Oi, {nome}! Aqui é {atendente}, do suporte. O teste foi feito no cabo ou no Wi-Fi? | Olá, {nome}! Vou verificar o sinal da sua conexão agora mesmo.",
      "< No Wi-Fi mesmo, do lado do roteador | No celular, na sala",
      "> Vi que o canal do Wi-Fi está congestionado. Já troquei por aqui; pode testar de novo? | O sinal da fibra está bom. Reiniciei o seu equipamento, aguarda dois minutinhos e testa de novo, por favor.",
      "< Agora foi, subiu para quase o total! | Melhorou bastante, obrigado",
      "> Que bom! Se voltar a cair, é só chamar por aqui. 😊",
    ],
  },
  {
    queue: "Suporte",
    tags: ["Urgente"],
    lines: [
      "< Estou sem internet desde ontem à noite | Caiu tudo aqui em casa, nem telefone nem internet | Bom dia, sem sinal de novo",
      "< [roteador.jpg] A luz vermelha não apaga | Já tirei da tomada e nada",
      "> Bom dia, {nome}. Essa luz vermelha mostra falta de sinal na fibra. Teve obra ou poda de árvore na rua? | Olá, {nome}, sinto muito pelo transtorno. Vou consultar a rede da sua região.",
      "< [poste.jpg] Tem um cabo caído no poste da frente | Passou um caminhão alto ontem, acho que arrebentou o cabo",
      "> Entendi, foi rompimento. Abri a ordem de serviço {protocolo} e o técnico passa {dia}, {periodo}.",
      "< Não dá para ser antes? Trabalho de casa | Tá certo, vou deixar alguém em casa",
      "> Coloquei como prioridade e aviso assim que a equipe sair para aí.",
    ],
  },
  {
    queue: "Financeiro",
    lines: [
      "< Oi, preciso da segunda via do boleto | Bom dia, não recebi a fatura deste mês | Consegue me mandar o boleto por aqui?",
      "> Claro, {nome}! Me confirma os três primeiros números do CPF do titular? | Bom dia, {nome}! Só confirma o nome do titular, por favor?",
      "< 042 | É no nome da minha mãe, mas moro no mesmo endereço | {nome} mesmo",
      "> [fatura.pdf] Aqui está. O valor é {valor} e vence no dia 10.",
      "< Recebi, obrigada | Valeu! Vou pagar hoje ainda",
    ],
  },
  {
    queue: "Financeiro",
    lines: [
      "< Dá para pagar por Pix? | Quero o código Pix da fatura, por favor",
      "> Dá sim, {nome}! Vou gerar o copia e cola, um momento. | Claro! O código vale até o fim do dia.",
      "> {pix}",
      "< [comprovante.png] Pago! | Feito, paguei agora",
      "> Confirmado aqui, {nome}. Muito obrigado e boa semana! | Pagamento identificado. A fatura já está baixada. 👍",
    ],
  },
  {
    queue: "Financeiro",
    tags: ["Negociação"],
    lines: [
      "< Minha fatura veio {valor}, mas meu plano não é esse valor | Tem uma cobrança aqui que eu não reconheço",
      "> Vou conferir com você, {nome}. É a taxa do ponto adicional? | Entendo a surpresa. Deixa eu abrir os lançamentos deste mês.",
      "< Eu cancelei esse ponto faz dois meses | Não pedi ponto nenhum",
      "> Você tem razão, a retirada não tinha sido lançada. Já corrigi e gerei uma fatura nova sem a taxa.",
      "< Ah, que bom. E o que já paguei a mais?",
      "> Entra como crédito na próxima fatura, com o protocolo {protocolo}.",
      "< Perfeito, obrigado pela atenção",
    ],
  },
  {
    queue: "Financeiro",
    lines: [
      "< Quero mudar o vencimento para depois do dia 15 | Meu pagamento agora cai dia 12, consigo mudar a data da fatura?",
      "> Consegue sim, {nome}. Temos os dias 5, 10, 15 e 20. Qual fica melhor?",
      "< Dia 20 | Pode ser 15",
      "> Pronto! A mudança vale a partir da próxima fatura. O valor proporcional vem nela.",
      "< Show, obrigado",
    ],
  },
  {
    queue: "Instalação",
    tags: ["Visita agendada"],
    lines: [
      "< Vou me mudar e queria levar a internet | Boa tarde, mudei de endereço, como faço para transferir?",
      "> Boa tarde, {nome}! Qual é o endereço novo? Vou ver se já temos rede na rua.",
      "< {rua}, {numero} | É na {rua}, {numero}, perto da padaria",
      "> Temos cobertura aí. A mudança de endereço não tem custo. Podemos ir {dia}, {periodo}?",
      "< Pode sim | {dia} eu trabalho, mas minha irmã vai estar lá",
      "> Agendado! O técnico avisa por aqui quando estiver a caminho. Protocolo {protocolo}.",
    ],
  },
  {
    queue: "Instalação",
    tags: ["Visita agendada"],
    lines: [
      "< Bom dia, o técnico ficou de vir hoje e até agora nada | Alguma previsão da visita de hoje?",
      "> Bom dia, {nome}! Vou falar com a equipe de campo agora.",
      "> O atendimento anterior demorou mais do que o previsto. Ele chega aí em uns 40 minutos, tudo bem?",
      "< Tudo bem, estou em casa | Ok, mas preciso sair às 17h",
      "< Já chegou, obrigado! | Ele acabou de terminar, ficou ótimo",
      "> Que bom, {nome}! Se puder, responda a pesquisa que vai chegar aqui. Ajuda muito a gente.",
    ],
  },
  {
    queue: "Comercial",
    tags: ["Cliente novo"],
    lines: [
      "< Oi, vocês atendem na {rua}? | Boa tarde, queria saber os planos de internet | Vi a propaganda no ônibus, qual o valor da fibra?",
      "> Olá, {nome}! Atendemos sim. Quantas pessoas usam a internet na casa? | Oi, {nome}! Temos 300, 500 e 800 Mega. É para casa ou empresa?",
      "< Somos quatro, e dois jogam online | Só eu e minha esposa, mas trabalhamos de casa",
      "> Então recomendo o {plano}: {valor} por mês, com Wi-Fi e instalação grátis.",
      "< Tem fidelidade? | E se eu quiser cancelar depois?",
      "> São 12 meses. Depois disso você fica livre, sem multa nenhuma.",
      "< Fechado, quero esse! | Vou conversar com a família e te falo",
    ],
  },
  {
    queue: "Comercial",
    lines: [
      "< Quero aumentar a velocidade do meu plano | Tenho 300 Mega, quanto fica para ir para 500?",
      "> Boa escolha, {nome}! O {plano} sai por {valor}, e não precisa trocar o roteador.",
      "< Muda na hora?",
      "> Em até duas horas. Posso confirmar a troca?",
      "< Pode confirmar | Confirma, por favor",
      "> Feito! O protocolo é {protocolo}.",
    ],
  },
  {
    queue: "Cancelamento",
    tags: ["Negociação"],
    lines: [
      "< Quero cancelar minha internet | Boa tarde, como faço para cancelar o contrato?",
      "> Poxa, {nome}, que pena. Posso saber o motivo? | Boa tarde, {nome}. Aconteceu alguma coisa com o serviço?",
      "< Está caro para mim | Toda semana cai, cansei | Vou morar em outra cidade",
      "> Entendo. Posso oferecer o mesmo plano por {valor} durante seis meses, com visita técnica grátis.",
      "< Hum, nesse valor eu fico | Agradeço, mas prefiro cancelar mesmo",
      "> Certo, deixei tudo registrado no protocolo {protocolo}. Obrigado por conversar com a gente!",
    ],
  },
  {
    queue: "Suporte",
    lines: [
      "< Esqueci a senha do Wi-Fi | Quero trocar a senha do Wi-Fi, o vizinho está usando",
      "> Posso trocar daqui, {nome}. Qual senha você quer? Pelo menos oito letras e números. | Claro! Prefere escolher ou que eu sugira uma?",
      "< Pode sugerir | [recado.ogg]",
      "> Troquei! Os aparelhos vão pedir a senha nova. Mandei por mensagem de texto para o titular.",
      "< Deu certo, muito obrigado 🙏 | Conectou aqui",
    ],
  },
  {
    queue: "Suporte",
    lines: [
      "< Meu filho joga online e fica travando toda noite | A chamada de vídeo do trabalho cai toda hora",
      "> Oi, {nome}! Ele joga pelo cabo ou pelo Wi-Fi? | Oi, {nome}! A que horas costuma acontecer?",
      "< Wi-Fi, o quarto é longe do roteador | Das 19h às 22h, mais ou menos",
      "> [roteador-normal.jpg] Tente mudar para a rede que termina em 5G, como na foto. Ela sofre menos interferência.",
      "< Vou testar hoje e te aviso",
      "< Testei ontem, não travou nenhuma vez! | Melhorou, mas no quarto ainda é fraco",
      "> Ótimo saber! Se quiser, temos um repetidor sem custo por 30 dias.",
    ],
  },
  {
    queue: "Suporte",
    tags: ["Elogio"],
    lines: [
      "< Só passei para agradecer o técnico que veio aqui, muito educado | Queria elogiar o atendimento de vocês, resolveram rapidinho",
      "> Que mensagem boa de receber, {nome}! Vou repassar para a equipe. ❤️ | Obrigado, {nome}! Vou mostrar para ele agora mesmo.",
      "< Merecido! Bom trabalho para vocês | [joia.webp]",
    ],
  },
  {
    queue: "Financeiro",
    lines: [
      "< Paguei ontem e minha internet continua bloqueada | Já paguei a fatura atrasada, quando libera?",
      "< [comprovante.png] Segue o comprovante | Paguei pelo aplicativo do banco",
      "> Obrigado, {nome}! Localizei o pagamento e já liberei a conexão. Reinicie o roteador, por favor.",
      "< Voltou! Obrigado pela rapidez | Voltou sim, valeu",
    ],
  },
];

/** What members of a group write in it. */
export const groupTalks: string[][] = [
  [
    "< Bom dia! A internet do bloco B caiu para mais alguém? | Aqui no 302 também está sem sinal",
    "< Aqui voltou agora | No 104 continua fora",
    "> Bom dia, pessoal! A equipe já está no prédio trocando um equipamento. Previsão de 30 minutos.",
    "< Obrigado por avisar",
    "> Tudo normalizado. Se alguém ainda estiver sem sinal, me chama aqui.",
  ],
  [
    "< Alguém sabe se amanhã tem manutenção? | Vi um aviso de manutenção no elevador, é de vocês?",
    "> Isso, {dia}, das 2h às 4h da manhã. O sinal pode oscilar nesse período.",
    "< Obrigada! | Sem problemas",
  ],
  [
    "< [poste.jpg] Olhem a situação do poste aqui na entrada",
    "> Obrigado pela foto! Já pedi para a equipe organizar os cabos ainda esta semana.",
    "< Boa! Faz tempo que está assim",
  ],
];
