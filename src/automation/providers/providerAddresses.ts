/** Where companies look after their accounts at the AI providers. */
export const openAiAccount = {
  usage: "https://platform.openai.com/usage",
  billing: "https://platform.openai.com/settings/organization/billing/overview",
  keys: "https://platform.openai.com/api-keys",
};

export const deepSeekBaseAddress = "https://api.deepseek.com";
