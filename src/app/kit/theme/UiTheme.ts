/** A set of colours. Its owner assigns the colour keys after construction. */
export class UiTheme {
  /** Colours as 0xRRGGBB, without alpha. White and black come last, so the first 20 are the chromatic ones. */
  kellys22ColorsOfMaximumContrast = [
    0xffb300, 0x53377a, 0x007d34, 0xc10020, 0xa6bdd7, 0xff6800, 0xcea262, 0x00538a, 0xf6768e, 0xff7a5c, 0x803e75,
    0x232c16, 0xb32851, 0xf4c800, 0x7f180d, 0x93aa00, 0x593315, 0xf13a13, 0x817066, 0xff8e00, 0xffffff, 0x000000,
  ];
}
