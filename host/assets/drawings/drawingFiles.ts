/** The drawings that come with the app, by their paths below its asset folder. */
export const drawingFiles = {
  'drawings/plan.svg': new URL('./plan.svg', import.meta.url).href,
  'drawings/section.svg': new URL('./section.svg', import.meta.url).href,
};
