import { declareSliderFunctions } from './native/SliderControl';

export function installControls(): void {
  declareSliderFunctions();
}
