import { Signal } from '../engine/Signal';
import { serveAbsentServices } from './absentServices';
import type { CloudHost } from './CloudHost';
import { DEMO_PASSWORD } from './identity/accounts';
import { IdentityService } from './identity/IdentityService';
import { Session, type TabSignIn } from './identity/Session';
import { serveSignIn } from './identity/serveSignIn';
import { Projects } from './projects/Projects';
import { serveModelLists } from './projects/serveModelLists';
import { Downloads } from './repositories/Downloads';
import { Items } from './repositories/Items';
import { Repositories } from './repositories/Repositories';
import { ServiceChannel } from './ServiceChannel';
import { serveNews } from './serveNews';
import { serveSettings } from './serveSettings';

/** Stands in for the cloud: identity, projects and repositories, kept in the host's storage. */
export class LocalCloud {
  readonly identity: IdentityService;
  readonly session: Session;
  readonly channel: ServiceChannel;
  readonly projects: Projects;
  readonly repositories: Repositories;
  readonly items: Items;
  /** Whether the device has a network. Only the upload of issues asks. Tests replace it. */
  isOnline = () => globalThis.navigator?.onLine !== false;
  /** The device has gained or lost its network. */
  readonly connectionChanged = new Signal();

  constructor(
    readonly host: CloudHost,
    demoPassword = DEMO_PASSWORD,
    tabSignIn?: TabSignIn,
  ) {
    // Expiry follows the host's clock, which tests advance by hand.
    const startTime = Date.now() - host.clock.now;
    const now = () => startTime + host.clock.now;
    this.identity = new IdentityService(demoPassword, now);
    this.session = new Session(host, now, tabSignIn);
    this.channel = new ServiceChannel(host.bridge, this.session.restored);
    this.projects = new Projects(this);
    this.repositories = new Repositories(this);
    this.items = new Items(this);
    for (const service of [this.projects, this.repositories, this.items, new Downloads(this)]) service.serve();
    serveSignIn(this);
    serveSettings(this);
    serveNews(this);
    serveModelLists(this);
    serveAbsentServices(this.channel);
  }

  /** Lets time pass where a server would take some. */
  wait(milliseconds: number): Promise<void> {
    return new Promise((resolve) => this.host.clock.schedule(milliseconds, resolve));
  }
}
