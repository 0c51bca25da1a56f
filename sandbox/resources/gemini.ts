/*
 * Answers requests for reply suggestions and audio transcripts with prepared texts, without
 * calling a model. The company's switches decide whether suggestions are refused and what the
 * transcript says.
 */
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { switchesOf } from "../world/switches";

const gemini: Resource = (app) => {
  app.post<{ Body: { prompt: string } }>("/gemini/suggestions", async (request) => {
    const { suggestionsRefused } = switchesOf(signedIn(request).company);
    // The switch holds the status to refuse with: 429 brings the rate limit message, another
    // truthy value the permission error.
    if (suggestionsRefused) {
      refuse(
        suggestionsRefused,
        suggestionsRefused === 429 ? "Limite de requisições atingido" : "ERR_NO_PERMISSION",
      );
    }
    const { prompt } = request.body;
    return {
      suggestions: [
        `Claro! Sobre "${prompt}", posso ajudar agora mesmo.`,
        "Entendi. Vou verificar e já retorno com a resposta.",
        "Obrigado por avisar! Pode me confirmar o CPF do titular?",
      ],
    };
  });

  app.post("/isp-automation/tickets/:ticketId/transcribe-last-audio", async (request) => ({
    transcribedText: switchesOf(signedIn(request).company).transcription,
  }));
};

export default gemini;
