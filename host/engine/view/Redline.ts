import { dataUrl } from '../../platform/dataUrl';
import type { Picture } from '../../platform/Picture';
import { Signal } from '../Signal';
import type { ViewPoint, ViewSize } from './camera';

const COLOR = '#e5171d';
/** As a share of the picture's longer side, so that strokes look alike on a screenshot and on a large photo. */
const STROKE_WIDTH = 0.005;

/** A picture and the strokes that the user draws on it. A viewport shows it centred, as large as it fits. */
export class Redline {
  readonly changed = new Signal();
  /** In pixels of the picture. */
  private readonly strokes: ViewPoint[][] = [];

  constructor(
    readonly name: string,
    readonly picture: Picture,
  ) {}

  /** Starts a stroke at a point of a viewport, and returns what follows the drag. A cancelled stroke is removed. */
  draw(from: ViewPoint, viewport: ViewSize) {
    // The point is there twice, because a line of one point is not drawn.
    const stroke = [from, from].map((point) => this.#toPixel(point, viewport));
    this.strokes.push(stroke);
    this.changed.emit();
    return {
      move: (to: ViewPoint) => {
        stroke.push(this.#toPixel(to, viewport));
        this.changed.emit();
      },
      end: (isCancelled: boolean) => {
        if (isCancelled && this.strokes.at(-1) === stroke) this.undo();
      },
    };
  }

  undo(): void {
    this.strokes.pop();
    this.changed.emit();
  }

  /** The strokes alone, as SVG markup. */
  get markup(): string {
    const width = Math.max(this.picture.width, this.picture.height) * STROKE_WIDTH;
    const look = `fill="none" stroke="${COLOR}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;
    const paths = this.strokes.map((stroke) => `<path d="M${stroke.map(({ x, y }) => `${x} ${y}`).join('L')}"/>`);
    return `<g ${look}>${paths.join('')}</g>`;
  }

  /** The strokes alone, as an SVG image of the picture's size. */
  get sketch(): Picture {
    return this.#toSvg(this.markup);
  }

  /** The picture with its strokes, as an SVG image. */
  compose(): Picture {
    const { url, width, height } = this.picture;
    return this.#toSvg(`<image href="${url}" width="${width}" height="${height}"/>${this.markup}`);
  }

  #toSvg(content: string): Picture {
    const { width, height } = this.picture;
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}</svg>`;
    return { url: dataUrl('image/svg+xml', new TextEncoder().encode(svg)), width, height };
  }

  #toPixel({ x, y }: ViewPoint, viewport: ViewSize): ViewPoint {
    const { width, height } = this.picture;
    const scale = Math.min(viewport.width / width, viewport.height / height);
    return {
      x: Math.round((x - viewport.width / 2) / scale + width / 2),
      y: Math.round((y - viewport.height / 2) / scale + height / 2),
    };
  }
}
