/*
 * Checks the software renderer and the PNG encoder by reading single pixels instead of comparing
 * whole images. The rendering tests look at the middle row or the centre pixel, and conclude from
 * the colour channels which element is in front. The encoder test unpacks a one-pixel file with
 * Node's zlib, independently of the encoder's own checksum code.
 */
import { crc32, inflateSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { packGeometry } from '../model/geometry/packGeometry';
import { box } from '../model/geometry/parts';
import { buildTestModel } from '../model/testModel';
import type { ViewCamera } from '../model/types';
import { encodePng } from './png';
import { renderPixels, THUMBNAIL_SIZE } from './renderThumbnail';
import { lookAt, seeAll } from './views';

const builder = buildTestModel();

/** The pure colours that the middle row of the picture passes through, from left to right. */
function colorsAcross(camera: ViewCamera, isShown?: (element: number) => boolean): string[] {
  // Starts at row 180 of 360. The subarray runs on to the picture's end, but the loop below reads
  // just one row.
  const row = renderPixels(builder.geometry, camera, { isShown }).subarray((THUMBNAIL_SIZE ** 2 * 3) / 2);
  const names = Array.from({ length: THUMBNAIL_SIZE }, (_, x) => {
    // Sky and blended pixels have more than one channel above zero, so they give no name.
    const lit = ['red', 'green', 'blue'].filter((_, channel) => row[x * 3 + channel] > 0);
    return lit.length === 1 ? lit : [];
  });
  return [...new Set(names.flat())];
}

test('a picture shows what is nearest, in front of the camera and not hidden', () => {
  expect(colorsAcross(builder.savedViews[0].camera)).toEqual(['red', 'green', 'blue']);
  expect(colorsAcross(seeAll(builder, [0, 1, 0], { isPerspective: false }))).toEqual(['blue', 'green', 'red']);
  expect(colorsAcross(lookAt([-1.5, 0, 0.5], [3, 0, 0.5]))).toEqual(['green']);
  // Element 3 is the green one that hid blue in the line before.
  expect(colorsAcross(lookAt([-1.5, 0, 0.5], [3, 0, 0.5]), (element) => element !== 3)).toEqual(['blue']);
});

test('a faded element still covers what is behind it, in whatever order they are drawn', () => {
  // Turns an opaque alpha of 0xff into 0x9f, which is above the renderer's limit for glass, so the
  // element is translucent but still covers.
  const colorOf = (_: number, color: number) => color - 0x60;
  // Index of the centre pixel's red value: (180 * 360 + 180) * 3 = 194940.
  const middle = ((THUMBNAIL_SIZE + 1) * THUMBNAIL_SIZE * 3) / 2;
  const seenFrom = (x: number) => {
    const pixels = renderPixels(builder.geometry, lookAt([x, 0, 0.5], [0, 0, 0.5]), { colorOf });
    const [red, , blue] = pixels.subarray(middle);
    return red > blue ? 'red' : 'blue';
  };
  expect([-8, 8].map(seenFrom)).toEqual(['red', 'blue']);
});

test.each([0x40, 0xff])('near glass covers far glass, whatever made it translucent (own alpha: %i)', (alpha) => {
  const panes = [0, 1].map((x) => [box([x, -1, 0], [x + 0.1, 1, 1], 0x80808000 + alpha)]);
  // Alpha 0x40 makes both panes glass: the first run keeps the panes' own alpha, the second fades
  // opaque ones below the limit.
  const colorOf = (element: number) => [0x0000ff40, 0xff000040][element];
  const middle = ((THUMBNAIL_SIZE + 1) * THUMBNAIL_SIZE * 3) / 2;
  const seenFrom = (x: number) => {
    const [red, , blue] = renderPixels(packGeometry(panes), lookAt([x, 0, 0.5], [0.5, 0, 0.5]), { colorOf }).subarray(
      middle,
    );
    return red > blue ? 'red' : 'blue';
  };
  expect([-3, 4].map(seenFrom)).toEqual(['blue', 'red']);
});

test('a PNG file holds its pixels under a correct checksum', async () => {
  const png = Buffer.from(await encodePng(Uint8ClampedArray.of(1, 2, 3), 1));
  const start = png.indexOf('IDAT');
  // The chunk's length stands in the four bytes before its type, and its checksum follows the
  // data.
  const end = start + 4 + png.readUInt32BE(start - 4);
  // The leading 1 is the row's filter type; the only pixel has no left neighbour, so its bytes are
  // unchanged.
  expect([...inflateSync(png.subarray(start + 4, end))]).toEqual([1, 1, 2, 3]);
  expect(png.readUInt32BE(end)).toBe(crc32(png.subarray(start, end)));
});
