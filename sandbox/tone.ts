/** A quiet tone as a WAV file, which every browser plays. */
export function tone(seconds: number): Buffer {
  const rate = 8000;
  const samples = rate * seconds;
  // A header of 44 bytes, then two bytes for each sample: one second takes 16,044 bytes.
  const file = Buffer.alloc(44 + samples * 2);
  file.write("RIFF", 0);
  // Counts what follows the first eight bytes, hence 36 and not 44.
  file.writeUInt32LE(36 + samples * 2, 4);
  file.write("WAVEfmt ", 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(rate * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write("data", 36);
  file.writeUInt32LE(samples * 2, 40);
  for (let place = 0; place < samples; place++) {
    // A sine of 440 Hz; 900 of a possible 32,767 keeps it quiet.
    file.writeInt16LE(Math.round(Math.sin((place * 440 * 2 * Math.PI) / rate) * 900), 44 + place * 2);
  }
  return file;
}
