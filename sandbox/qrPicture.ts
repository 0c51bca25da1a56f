import { crc32, deflateSync } from "node:zlib";
import { QRCodeSVG } from "qrcode.react";
import { createElement } from "react";
import { renderToStaticMarkup } from "react-dom/server";

/** So many pixels for each square of the code. */
const scale = 8;

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  const [length, sum] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  sum.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, sum]);
}

/** A QR code that telephones can read, as a PNG. */
export function qrPicture(text: string): Buffer {
  const drawn = renderToStaticMarkup(createElement(QRCodeSVG, { value: text, marginSize: 4 }));
  const size = Number(/viewBox="0 0 (\d+)/.exec(drawn)?.[1]) * scale;
  // One byte a pixel, and before each line one that says that it isn't filtered.
  const lines = Buffer.alloc((size + 1) * size, 255);
  for (let y = 0; y < size; y++) lines[y * (size + 1)] = 0;
  for (const [, x, y, width] of drawn.matchAll(/M(\d+)[ ,](\d+) ?h(\d+)v1H/g)) {
    for (let line = Number(y) * scale; line < (Number(y) + 1) * scale; line++) {
      const start = line * (size + 1) + 1 + Number(x) * scale;
      lines.fill(0, start, start + Number(width) * scale);
    }
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(size, 0);
  head.writeUInt32BE(size, 4);
  // Eight bits of grey.
  head.writeUInt8(8, 8);
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    chunk("IHDR", head),
    chunk("IDAT", deflateSync(lines)),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}
