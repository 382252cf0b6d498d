/** The source of a script with all that it imports, as text. `vite.config.ts` bundles it. */
declare module '*?bundled' {
  const source: string;
  export default source;
}
