import type { ListenerCode } from '../../core/UiObject';

/** The kinds of layout change that a view can refuse through its layout lock; a set of bits. */
export const ViewLayoutFeature = {
  None: 0,
  SetFixedWidth: 1,
  SetFixedHeight: 2,
  UnsetFixedWidth: 4,
  UnsetFixedHeight: 8,
  SetLeftInset: 16,
  SetRightInset: 32,
  SetTopInset: 64,
  SetBottomInset: 128,
  UnsetLeftInset: 256,
  UnsetRightInset: 512,
  UnsetTopInset: 1024,
  UnsetBottomInset: 2048,
  SetLeftOffset: 4096,
  SetTopOffset: 8192,
  UnsetLeftOffset: 16384,
  UnsetTopOffset: 32768,
  SetFixedLeftPosition: 65536,
  SetFixedTopPosition: 131072,
  UnsetFixedLeftPosition: 262144,
  UnsetFixedTopPosition: 524288,
  SystemViewWidth: 1048576,
  SystemViewHeight: 2097152,
  XTranslation: 4194304,
  YTranslation: 8388608,
  SetLeftEdgeAlignment: 16777216,
  SetRightEdgeAlignment: 33554432,
  SetTopEdgeAlignment: 67108864,
  SetBottomEdgeAlignment: 134217728,
  UnsetLeftEdgeAlignment: 268435456,
  UnsetRightEdgeAlignment: 536870912,
  UnsetTopEdgeAlignment: 1073741824,
  UnsetBottomEdgeAlignment: 2147483648,
} as const;

/** Bits of `m_layoutFlags`. */
export const LayoutFlag = {
  LeftInsetPercent: 1,
  RightInsetPercent: 2,
  TopInsetPercent: 4,
  BottomInsetPercent: 8,
  LeftPositionFixed: 16,
  TopPositionFixed: 32,
  WidthFixed: 64,
  HeightFixed: 128,
  HeightFromPlatformTarget: 65536,
  LeftOffsetPercent: 131072,
  TopOffsetPercent: 262144,
  WidthFromPlatformTarget: 524288,
} as const;

/** Bits of `m_isSetFlags`: what was set, and which kinds of listener were ever registered. */
export const IsSetFlag = {
  BackgroundColor: 1,
  XTranslation: 2,
  YTranslation: 4,
  Text: 8,
  TextColor: 16,
  TextSize: 32,
  LeftInset: 64,
  RightInset: 128,
  TopInset: 256,
  BottomInset: 512,
  LeftOffset: 1024,
  TopOffset: 2048,
  InScrollView: 4096,
  TextPadding: 8192,
  PointerDownListener: 32768,
  PointerUpListener: 65536,
  PointerCancelListener: 131072,
  PointerEnterListener: 524288,
  PointerLeaveListener: 1048576,
  PointerEventsDisabled: 2097152,
  PointerDownBackgroundColor: 8388608,
  BorderColor: 16777216,
  PointerMoveListener: 67108864,
  PreviewKeyDownListener: 134217728,
  PreviewKeyUpListener: 268435456,
  KeyDownListener: 536870912,
  KeyUpListener: 1073741824,
  FocusChangedListener: 2147483648,
} as const;

/** Bits of `m_behaviorFlags`: how a view follows a pointer that is down on it. */
export const DragFlag = { AlongX: 1, AlongY: 2, Free: 3, Constrained: 4, CapturesPointer: 8 } as const;

/** The view type code of virtual views. */
export const VIRTUAL_TYPE = 9;

/** Whether all the given bits are set in the flags. Works for bit 31 too. */
export function hasBits(word: number, bits: number): boolean {
  return (word & bits) >>> 0 === bits;
}

/** Returns the flags with the given bits set or cleared, as an unsigned number. */
export function withBits(word: number, bits: number, on: boolean): number {
  return (on ? word | bits : word & ~bits) >>> 0;
}

/** The bit that is set once a view has had a listener of a code. A view skips the broadcast while the bit is clear. */
export const LISTENER_FLAGS = {
  EPD: IsSetFlag.PointerDownListener,
  EPU: IsSetFlag.PointerUpListener,
  EPC: IsSetFlag.PointerCancelListener,
  EPE: IsSetFlag.PointerEnterListener,
  EPL: IsSetFlag.PointerLeaveListener,
  EPM: IsSetFlag.PointerMoveListener,
  PKD: IsSetFlag.PreviewKeyDownListener,
  PKU: IsSetFlag.PreviewKeyUpListener,
  EKD: IsSetFlag.KeyDownListener,
  EKU: IsSetFlag.KeyUpListener,
  EFC: IsSetFlag.FocusChangedListener,
} as const satisfies Partial<Record<ListenerCode, number>>;
