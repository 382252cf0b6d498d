import type { ItemTemplateDefinition, WrappedElement } from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { calculateMaxHeight } from '../../layout/calculateMaxHeight';
import type { FlowFields, FormParent } from '../../layout/layoutTypes';
import { readNumber } from '../../values';

/** Returns the fields that make a header or a row lay its columns out side by side. */
export function flowFieldsOf(
  definition: Pick<ItemTemplateDefinition, 'ContentPadding' | 'ContentSpacing'>,
): FlowFields {
  return {
    IsFlow: true,
    ContentPadding: readNumber(definition.ContentPadding) ?? 0,
    ContentSpacing: readNumber(definition.ContentSpacing) ?? 0,
    leftElement: null,
    topElement: null,
  };
}

/** A footer is one element. One that has the key `Control` is not built. */
export function footerElementsOf(footer: WrappedElement | undefined): WrappedElement[] | undefined {
  return footer && !('Control' in footer) ? [footer] : undefined;
}

/** Builds the elements of a header or a footer, and makes it as high as they need. */
export function buildStrip(builder: FormBuilderApi, elements: WrappedElement[], strip: FormParent, width = 0): void {
  strip.absoluteWidth = width;
  builder.BuildForm(elements, strip);
  strip.SetHeight(calculateMaxHeight(strip));
}
