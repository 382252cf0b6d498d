export const RenderMode = { Wireframe: 0, HiddenLine: 3, SolidFill: 4, SmoothShade: 6 } as const;

/** How a viewport draws the model. The names are those that the scripts use. */
export const DEFAULT_STYLE = {
  renderMode: RenderMode.SmoothShade as number,
  /** Whether solids look filled, also where a clip plane cuts them open. Unfilled ones can be seen through. */
  fill: true,
  grid: false,
  /** Whether the coordinate axes are drawn at the model's zero. */
  acs: false,
  visEdges: true,
  hidEdges: false,
  shadows: false,
  sky: false,
  ground: true,
};
export type DisplayStyle = Readonly<typeof DEFAULT_STYLE>;

/** Returns the style with one setting changed. Throws if there is no such setting or the value does not fit it. */
export function withSetting(style: DisplayStyle, name: string, value: unknown): DisplayStyle {
  const isValid =
    name === 'renderMode'
      ? Object.values<unknown>(RenderMode).includes(value)
      : Object.hasOwn(style, name) && typeof value === 'boolean';
  if (!isValid) throw new Error(`The view setting "${name}" cannot be ${JSON.stringify(value)}`);
  return { ...style, [name]: value };
}

/** The CSS colours of X, Y and Z. */
export const AXIS_COLORS = ['#d93a3a', '#2f9e44', '#1c6fd6'];
