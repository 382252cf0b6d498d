/*
 * Adds a slider's upper limit to the common view delegate, handing the number on unchanged.
 */
import type { PortableUiSeekBarView } from '../../views/controls/PortableUiSeekBarView';
import { ViewDelegate } from './ViewDelegate';

export class SliderDelegate extends ViewDelegate<PortableUiSeekBarView> {
  SetMaxValue(value: number): void {
    this.native.View_SetMaximumValue(value);
  }
}
