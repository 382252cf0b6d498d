import { type App, expect, frameOf } from './road';

/** A picture of the empty background compresses to far less than this. */
const LEAST_BYTES_OF_A_MODEL = 8000;

export const viewOf = ({ page }: App) => page.getByRole('img', { name: '3D view' });

/** Returns the middle of the 3D view once it shows the model at rest, and differs from an earlier picture. */
export async function restingPicture(app: App, earlier?: Buffer, view = viewOf(app)): Promise<Buffer> {
  const { x, y, width, height } = await frameOf(view);
  const clip = { x: x + width / 4, y: y + height / 3, width: width / 2, height: height / 3 };
  let picture = await app.page.screenshot({ clip });
  const isAtRest = async () => {
    const previous = picture;
    picture = await app.page.screenshot({ clip });
    return picture.equals(previous) && picture.length > LEAST_BYTES_OF_A_MODEL && !earlier?.equals(picture);
  };
  await expect.poll(isAtRest).toBe(true);
  return picture;
}
