const quality = 0.7;

/** Drawing them anew would take away their movement, or the sharpness of their lines. */
const leftAlone = ["image/gif", "image/svg+xml"];

/** The picture as a smaller file, or itself when nothing is gained. Rejects when the browser can't read it. */
export async function compressImage(file: File): Promise<File> {
  if (leftAlone.includes(file.type)) return file;
  const picture = await createImageBitmap(file);
  const canvas = document.createElement("canvas");
  canvas.width = picture.width;
  canvas.height = picture.height;
  const drawing = canvas.getContext("2d");
  if (!drawing) return file;
  drawing.fillStyle = "white";
  drawing.fillRect(0, 0, canvas.width, canvas.height);
  drawing.drawImage(picture, 0, 0);
  picture.close();
  const smaller = await new Promise<Blob | null>((done) => canvas.toBlob(done, "image/jpeg", quality));
  if (!smaller || smaller.size >= file.size) return file;
  return new File([smaller], `${file.name.replace(/\.[^.]*$/, "")}.jpg`, { type: smaller.type });
}
