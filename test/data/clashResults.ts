import { uiConfiguration } from '../../host/assets/ui/uiConfiguration';
import type { Host } from '../../host/createHost';
import type { Fields } from '../../host/engine/clash/store/schema';
import type { UiConfiguration } from '../../host/ui/configuration';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import { BLUE, FLOOR, GREEN, RED } from '../features/openViewport';
import { showModel } from '../features/showModel';

/** A result with the indices of its two elements in the open model. */
type ResultFixture = Fields<'Result'> & { pair: [number, number] };

/** The app's screens, with the paged results pane in the place of the table. */
export function configurationWithPagedPane(): UiConfiguration {
  const stages = uiConfiguration.stages.map((stage) => ({
    ...stage,
    contents: stage.contents?.map((content) =>
      content.classId === 'ClashResultsPane' ? { ...content, classId: 'ClashResultsPaneWithPageableView' } : content,
    ),
  }));
  return { ...uiConfiguration, stages };
}

/** Stores a job that has been run on the open model, and returns the id of its report. */
export function addReport(host: Host, job: Fields<'Job'>, results: ResultFixture[]): Promise<number> {
  return host.clashes.use(async ({ store, uris, fileName }) => {
    const JobId = await store.add('Job', { PyxDbName: fileName, ...job });
    const ReportId = await store.add('Report', { JobId, Status: 0 });
    const firstId = await store.reserve(results.length);
    await store.write(
      results.map(({ pair, ...given }, i) => {
        const [ElementUri1, ElementUri2] = pair.map((element) => uris.uriOf(element));
        const usual = { ResultStatus: 0, Type: 0, Clearance: -1, CreatedDate: '2024-01-01T12:00:00.000Z' };
        const fields = { ...usual, ReportId, ElementUri1, ElementUri2, ...given };
        return { kind: 'add', table: 'Result', id: firstId + i, fields };
      }),
    );
    return ReportId;
  });
}

/** Starts the clash review over the model that is shown, and returns its results pane. */
export async function startReview<Pane>(host: Host): Promise<Pane> {
  host.bridge.send('ClashDetection.Message.StartReview');
  await host.settle(1000);
  return getManager().Frontstage('clashReview')?.GetControl('ClashResultsPane') as Pane;
}

/** Shows a fresh test model with three jobs, and returns the ids of their reports. The third is of another model. */
export async function showModelWithResults(host: Host): Promise<number[]> {
  await showModel(host);
  const labels = (ElementDisplayLabel1: string, ElementDisplayLabel2: string) => ({
    ElementDisplayLabel1,
    ElementDisplayLabel2,
  });
  return [
    await addReport(host, { Name: 'Piping' }, [
      { Name: 'Pump', pair: [RED, GREEN], ...labels('Red', 'Green'), IdNumber: 'C-1', CreatedDate: '2023-10-02T12:00' },
      { Name: 'Valve', pair: [GREEN, BLUE], Type: 1, Clearance: 10, ResultStatus: 3, ChangeStatus: 1 },
    ]),
    await addReport(host, { Name: 'Access' }, [
      { Name: 'Door', pair: [FLOOR, BLUE], Type: 1, Clearance: 9, ResultStatus: 1, CreatedDate: '2024-02-01T12:00' },
    ]),
    await addReport(host, { Name: 'Yard', PyxDbName: 'other.kelvra' }, [
      { Name: 'Fence', pair: [RED, BLUE], Type: 7, ResultStatus: 7, CreatedDate: '2024-11-01T12:00' },
    ]),
  ];
}

/** The elements that the clash hilite makes stand out from its background. */
export function hilitedElements(host: Host): number[] {
  const { paints, model } = host.viewing.requireScene();
  return [...model.ids.keys()].filter((element) => paints.lookOf(element)?.opacity === 1);
}
