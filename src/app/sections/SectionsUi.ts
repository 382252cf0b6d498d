import { uiContext } from '../../yarrowui/core/uiContext';
import type { SectionType } from './messages';
import { sectionStrings } from './strings';

const COLUMN_WIDTH = { android: 285, other: 330 };

/** What the section screens have in common. The installer adds their classes for scripts outside the bundle. */
export const SectionsUi = {
  TESSIVANE_SECTION_TYPE_HORIZONTAL: 0,
  TESSIVANE_SECTION_TYPE_VERTICAL: 1,
  TESSIVANE_SECTION_TYPE_BOX: 2,

  TESSIVANE_SECTION_EDIT_TYPE_NONE: 0,
  TESSIVANE_SECTION_EDIT_TYPE_MOVE_ALL: 1,
  TESSIVANE_SECTION_EDIT_TYPE_MOVE_FACE: 2,
  TESSIVANE_SECTION_EDIT_TYPE_ROTATE: 3,
  TESSIVANE_SECTION_EDIT_TYPE_FLIP: 4,

  l10n: sectionStrings.Texts,

  get COLUMN_WIDTH(): number {
    return uiContext().IsAndroidPlatform() ? COLUMN_WIDTH.android : COLUMN_WIDTH.other;
  },
} as const;

interface SectionKind {
  frontstageId: string;
  labelKey: keyof typeof SectionsUi.l10n;
  icon: string;
}

/** By section type. */
export const SECTION_KINDS: Record<SectionType, SectionKind> = {
  0: { frontstageId: 'horizontalSection', labelKey: 'LABEL_HorizontalSection', icon: 'section_horizontal.png' },
  1: { frontstageId: 'verticalSection', labelKey: 'LABEL_VerticalSection', icon: 'section_vertical.png' },
  2: { frontstageId: 'cubeSection', labelKey: 'LABEL_BoxSection', icon: 'section_cube.png' },
};

/** Returns the empty text for a type that only a newer host knows. */
export function labelOfType(type: SectionType): string {
  return type in SECTION_KINDS ? SectionsUi.l10n[SECTION_KINDS[type].labelKey] : '';
}
