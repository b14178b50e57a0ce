/** In pixels. A photo as phones take it would fill a form's budget alone. */
export const GREATEST_WIDTH = 1600;
/** No limit for the longest side: it would leave nothing to read of a long picture of the screen. */
const MOST_PIXELS = GREATEST_WIDTH * 1200;

interface Photo {
  dataUrl?: string;
  format: string;
}

/** Upright, no larger than it needs to be, and without what the camera has noted in it, such as where that was. */
export async function redrawPhoto({ dataUrl = '', format }: Photo): Promise<Required<Photo>> {
  const image = new Image();
  image.src = dataUrl;
  await image.decode().catch(() => undefined);
  const { naturalWidth: width, naturalHeight: height } = image;
  // The platform may know a kind that this browser can't draw.
  if (!width) return { dataUrl, format };
  const scale = Math.min(1, Math.sqrt(MOST_PIXELS / (width * height)));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const context = canvas.getContext('2d')!;
  // Behind what is transparent.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return { dataUrl: canvas.toDataURL('image/jpeg', 0.9), format: 'jpeg' };
}
