import type { Picture } from '../../platform/Picture';
import { PortableUiImageView } from '../media/PortableUiImageView';
import type { NativeView, PointerMoment } from '../NativeView';
import { PortableUiTextView } from '../text/PortableUiTextView';

/** The pictures of a native button by state; a state without one shows the normal picture. */
export interface StatePictures {
  normal: Picture | null;
  highlighted: Picture | null;
  disabled: Picture | null;
  selected: Picture | null;
}

// biome-ignore lint/suspicious/noExplicitAny: TypeScript requires this signature for mixins
type NativeViewClass = new (...args: any[]) => NativeView;

/** Gives a native view the states of a button, and pictures that follow them. */
function withButtonStates<Base extends NativeViewClass>(Base: Base) {
  return class extends Base {
    isEnabled = true;
    isSelected = false;
    isPressed = false;
    backgrounds: StatePictures | null = null;
    images: StatePictures | null = null;

    /** The picture for the state that the button is in. */
    pictureOf(pictures: StatePictures | null): Picture | null {
      if (!pictures) return null;
      const { normal, highlighted, disabled, selected } = pictures;
      if (!this.isEnabled) return disabled ?? normal;
      if (this.isPressed) return highlighted ?? normal;
      return (this.isSelected ? selected : null) ?? normal;
    }

    setEnabled(isEnabled: boolean): void {
      this.isEnabled = isEnabled;
      this.looksChanged();
    }

    setSelected(isSelected: boolean): void {
      this.isSelected = isSelected;
      this.looksChanged();
    }

    override get takesPointers(): boolean {
      return this.takesTouches && this.isEnabled;
    }

    override pointed(moment: PointerMoment): void {
      if (moment === 'move') return;
      this.isPressed = moment === 'down';
      this.looksChanged();
    }
  };
}

/** The platform's own button with a title. */
export class PortableUiButtonView extends withButtonStates(PortableUiTextView) {}

/** The platform's own button with an image. */
export class PortableUiImageButtonView extends withButtonStates(PortableUiImageView) {
  override looksChanged(): void {
    if (this.images) this.picture = this.pictureOf(this.images);
    super.looksChanged();
  }
}

export type NativeButton = PortableUiButtonView | PortableUiImageButtonView;
