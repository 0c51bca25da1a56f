/*
 * Shows a fixed guide in Portuguese: a summary, a grid of cards and a closing note. It takes no
 * props, holds no state and loads nothing, so a change to the guide is a change to the texts here.
 * The grid comes from the array of cards, while the summary and the note are written straight into
 * the markup and share the cards' style class.
 */
import AltRoute from "@mui/icons-material/AltRoute";
import ForumOutlined from "@mui/icons-material/ForumOutlined";
import GroupsOutlined from "@mui/icons-material/GroupsOutlined";
import HubOutlined from "@mui/icons-material/HubOutlined";
import MenuBookOutlined from "@mui/icons-material/MenuBookOutlined";
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import StarBorder from "@mui/icons-material/StarBorder";
import TaskAltOutlined from "@mui/icons-material/TaskAltOutlined";
import Chip from "@mui/material/Chip";
import type { ReactNode } from "react";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { Title } from "../../core/kit/page/Title";
import styles from "./DocumentationPage.module.css";

/**
 * The title and the texts serve as React keys as well as content. Titles must therefore differ
 * between cards, and the texts must differ within one card; the same sentence may stand in two
 * different cards.
 */
interface Card {
  /**
   * A ready element rather than a component, placed in the heading before the title.
   */
  icon: ReactNode;
  title: string;
  /**
   * One list item for each string, in this order.
   */
  texts: string[];
}

/**
 * The order here is the order on the page. The array is built once when the module loads, so its
 * icon elements are reused by every render, and nothing in it can depend on the user or the
 * company. To add a card, append an entry with a title not used yet; the markup below needs no
 * change.
 */
const cards: Card[] = [
  {
    icon: <HubOutlined />,
    title: "Conexões WhatsApp",
    texts: [
      "Cada conexão é um número ou canal de atendimento.",
      "Uma empresa pode ter várias: financeiro, suporte, vendas.",
      "A tela de fluxos escolhe quais conexões usam cada fluxo.",
      "Um fluxo sem conexão escolhida é geral e vale para todas.",
    ],
  },
  {
    icon: <AltRoute />,
    title: "Fluxos de Atendimento",
    texts: [
      "Os fluxos conduzem a resposta automática por segmento, conexão e intenção.",
      "Há modelos prontos para provedores, varejo, agendamento, vendas e suporte.",
      "Só o fluxo publicado responde; rascunhos não.",
      "Um fluxo pode atender uma ou várias conexões.",
    ],
  },
  {
    icon: <SmartToyOutlined />,
    title: "IA no Atendimento",
    texts: [
      "A IA só funciona com a integração OpenAI da empresa ativa.",
      "No modo IA, ela lê o texto, encontra a intenção e chama as ações do fluxo.",
      "Áudios podem ser transcritos quando a opção está ligada.",
      "Quando a IA não resolve, o atendimento passa para uma pessoa.",
    ],
  },
  {
    icon: <ForumOutlined />,
    title: "Atendimento e Histórico",
    texts: [
      "Toda mensagem de cliente, robô, IA e atendente fica registrada no atendimento.",
      "O atendente pode assumir a conversa e pausar o robô naquele atendimento.",
      "Grupos e clientes podem ficar em abas separadas.",
      "Mensagens repetidas são barradas por uma verificação de duplicidade.",
    ],
  },
  {
    icon: <GroupsOutlined />,
    title: "Setores e Transferência",
    texts: [
      "Use setores como financeiro, suporte, vendas e cancelamento.",
      "O fluxo ou a IA leva o atendimento ao setor certo.",
      "A distribuição considera quem está online, a menor fila e o rodízio.",
      "Supervisores e atendentes sempre podem transferir manualmente.",
    ],
  },
  {
    icon: <TaskAltOutlined />,
    title: "Boas Práticas",
    texts: [
      "Crie um fluxo para cada objetivo: financeiro, suporte, vendas, retenção.",
      "Teste o fluxo antes de publicá-lo em uma conexão de produção.",
      "Em toda etapa crítica ou sensível, ofereça o atendimento humano.",
      "Acompanhe nos registros da automação as falhas, os bloqueios e o uso da IA.",
    ],
  },
];

/** How a message finds its way: connection, flow, AI, sector, agent. */
export default function DocumentationPage() {
  // The five chips follow the path that the paragraph above them tells, so a step added to one
  // belongs in the other too. Their labels are their keys and must differ from one another. The
  // closing section names one connection in fixed text; it is not read from the company's
  // connections and shows the same for everybody.
  return (
    <MainContainer readOnly>
      <header className={styles.header}>
        <span className={styles.icon}>
          <MenuBookOutlined />
        </span>
        <div>
          <Title>Documentação VeloraRare</Title>
          <p>Guia rápido para operar conexões, fluxos, IA, filas, atendimento humano e automações.</p>
        </div>
      </header>
      <section className={styles.card}>
        <h2>Resumo do funcionamento</h2>
        <p>
          O cliente escreve para uma conexão do WhatsApp. O VeloraRare identifica a conexão, procura o fluxo
          publicado para aquele número, responde com IA ou botões conforme a configuração, registra o
          histórico e entrega a conversa a um atendente quando for preciso.
        </p>
        <div className={styles.chips}>
          {["Conexão", "Fluxo", "IA", "Setor", "Atendente"].map((label) => (
            <Chip key={label} size="small" label={label} />
          ))}
        </div>
      </section>
      <div className={styles.cards}>
        {cards.map(({ icon, title, texts }) => (
          <section key={title} className={styles.card}>
            <h2>
              {icon}
              {title}
            </h2>
            <ul>
              {texts.map((text) => (
                <li key={text}>{text}</li>
              ))}
            </ul>
          </section>
        ))}
      </div>
      <section className={styles.card}>
        <h2>
          <StarBorder />
          Conexão Atendimento Principal
        </h2>
        <p>
          Esta conexão responde com o seu fluxo publicado em modo IA. A regra vale para todas: a mensagem que
          entra por uma conexão é respondida pelo fluxo ligado a ela antes de qualquer fluxo geral.
        </p>
      </section>
    </MainContainer>
  );
}
