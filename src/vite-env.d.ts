/// <reference types="vite/client" />

interface ImportMetaEnv {
  /**
   * These are types alone: naming a variable here gives it no value, and one that is not set still
   * reads as undefined.
   */
  readonly BACKEND_URL: string;
  readonly BACKEND_API_LABEL: string;
  readonly PRODUCT_DOMAIN: string;
  readonly GIF_SERVICE_URL: string;
  readonly GIF_SERVICE_KEY: string;
  readonly MAP_SERVICE_URL: string;
  readonly DEEPSEEK_SERVICE_URL: string;
  readonly TELEPHONY_ENGINE_HOST: string;
  readonly TELEPHONY_WEBSOCKET_URL: string;
  readonly BUILD_VERSION: string;
  readonly VERSION: string;
}
