/**
 * The palette, as 0xRRGGBBAA. Text colours are black (`Dark`) or white (`Light`), and their names give the opacity in
 * per cent.
 */
export const PlatformColors = {
  Background: {
    _1: 0xf9f9f9ff,
    _2: 0xeef0f3ff,
    _3: 0xdce0e3ff,
    _4: 0x85929dff,
    _5: 0x4d575fff,
    _6: 0x2a2f34ff,
  },
  Text: {
    Dark: {
      _100: 0x000000ff,
      _88: 0x000000e0,
      _66: 0x000000a8,
      _44: 0x00000070,
      _22: 0x00000038,
      _0: 0x00000000,
    },
    Light: {
      _100: 0xffffffff,
      _88: 0xffffffe0,
      _66: 0xffffffa8,
      _44: 0xffffff70,
      _22: 0xffffff38,
    },
  },
  Primary: {
    Base: 0x008be1ff,
    Shade: 0x00314fff,
    Tone: 0x0072b8ff,
    Tint: 0xa6d7f5ff,
    Hover: 0x99d8ffff,
  },
  Accent: {
    Base: 0x56aa1cff,
    Shade: 0x1e3b0aff,
    Tone: 0x468b17ff,
    Tint: 0xc4e1b0ff,
  },
  Alert: {
    Base: 0xd30a0aff,
    Shade: 0x4a0303ff,
    Tone: 0xad0808ff,
    Tint: 0xf0a9a9ff,
  },
};
