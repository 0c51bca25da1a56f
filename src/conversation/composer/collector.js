// Collects the microphone's sound into pieces; runs where the browser makes sound, beside the page. It is loaded
// as it stands here, so it stays plain JavaScript without imports.
registerProcessor(
  "collector",
  class extends AudioWorkletProcessor {
    piece = new Float32Array(1024);
    filled = 0;
    process([[sound]]) {
      if (!sound) return true;
      this.piece.set(sound, this.filled);
      this.filled += sound.length;
      if (this.filled === this.piece.length) {
        this.port.postMessage(this.piece);
        this.filled = 0;
      }
      return true;
    }
  },
);
