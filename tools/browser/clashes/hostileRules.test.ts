import { sceneTest } from '../road';

const NAME = 'the script of a clash rule reaches neither page nor network, and cannot run forever';

sceneTest('hostileRules', NAME, async (app) => {
  // Any origin may have this module, so that only the sandbox can keep the script from it.
  const headers = { 'access-control-allow-origin': '*' };
  await app.page
    .context()
    .route('**/module.js', (route) => route.fulfill({ contentType: 'text/javascript', headers, body: '' }));
  await app.press('Run the rules');
  await app.see('Reached: []');
  await app.see('The run was stopped because one of its rules took too long. There are 5 elements.');
});
