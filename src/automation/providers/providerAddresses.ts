/** Where companies look after their accounts at the AI providers. */
export const openAiAccount = {
  usage: "https://platform.openai.com/usage",
  billing: "https://platform.openai.com/settings/organization/billing/overview",
  keys: "https://platform.openai.com/api-keys",
};

/** Where the back end finds this provider; shown to those who set it up. */
export const deepSeekBaseAddress = import.meta.env.DEEPSEEK_SERVICE_URL || "https://api.deepseek.com";
