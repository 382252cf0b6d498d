import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ClashDetection, ClashDetectionUi } from '../core/namespaces';
import { JobManager } from './JobManager';
import { ProgressView } from './ProgressView';

export function installClashJobs(): void {
  publish(ClashDetectionUi, { ProgressView });
  publish(ClashDetection, { JobManager });
}
