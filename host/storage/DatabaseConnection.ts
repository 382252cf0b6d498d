import { promisifyRequest } from 'idb-keyval';
import { storageTexts } from './strings';

/** The one object store of the database. */
export const RECORDS = 'records';

/** An opening that takes longer waits for another tab. The browser tells of that only in some cases. */
const LONGEST_OPENING = 10_000;

const BLOCKED = storageTexts.heldUp;
const REPAIR_BLOCKED = storageTexts.repairHeldUp;
const UNBLOCKED = storageTexts.availableAgain;
const DELETED = storageTexts.deleted;
const REPAIRED = storageTexts.repaired;

/** Another tab keeps the database from opening. The message is for the user to read. */
export class BlockedError extends Error {}

/** Opens the browser's database, and again whenever the connection is lost. A database without its store gets one. */
export class DatabaseConnection {
  #opening: Promise<IDBDatabase> | null = null;
  #wasOpen = false;
  /** What has become of the stored data, once there is a connection again. */
  #loss: string | null = null;
  #giveUp = () => {};

  /** `report` gets what the user should know of. */
  constructor(
    private readonly name: string,
    private readonly report: (problem: string) => void,
  ) {}

  /** Rejects if the browser denies the database, or another tab blocks it. */
  open(): Promise<IDBDatabase> {
    this.#opening ??= this.#waitFor(this.#connect());
    return this.#opening;
  }

  /** Once a blocked connection has opened after all, it is used from then on. */
  #waitFor(connection: Promise<IDBDatabase>): Promise<IDBDatabase> {
    return new Promise((resolve, reject) => {
      let isLate = false;
      this.#giveUp = () => {
        if (isLate) return;
        isLate = true;
        const problem = this.#loss === REPAIRED ? REPAIR_BLOCKED : BLOCKED;
        this.report(problem);
        reject(new BlockedError(problem));
      };
      const timer = setTimeout(this.#giveUp, LONGEST_OPENING);
      const onOpened = (database: IDBDatabase) => {
        if (isLate) this.#opening = connection;
        if (this.#loss || isLate) this.report(this.#loss ?? UNBLOCKED);
        this.#loss = null;
        resolve(database);
      };
      const onFailed = (error: unknown) => {
        this.#opening = null;
        reject(error);
      };
      connection.then(onOpened, onFailed).finally(() => clearTimeout(timer));
    });
  }

  async #connect(): Promise<IDBDatabase> {
    let database = await this.#request();
    if (!database.objectStoreNames.contains(RECORDS)) {
      database.close();
      // Only a new version can get another store.
      this.#loss = REPAIRED;
      database = await this.#request(database.version + 1);
    }
    this.#wasOpen = true;
    // Somebody wants to delete the database or to change its version, and has to wait for this connection.
    database.onversionchange = ({ newVersion }) => {
      if (newVersion === null) this.#loss = DELETED;
      database.close();
      this.#reopen();
    };
    database.onclose = () => this.#reopen();
    return database;
  }

  #request(version?: number): Promise<IDBDatabase> {
    const request = indexedDB.open(this.name, version);
    request.onblocked = () => this.#giveUp();
    request.onupgradeneeded = ({ oldVersion }) => {
      if (!request.result.objectStoreNames.contains(RECORDS)) request.result.createObjectStore(RECORDS);
      if (oldVersion === 0 && this.#wasOpen) this.#loss = DELETED;
    };
    return promisifyRequest(request);
  }

  /** At once, so that the user hears of a deletion before they rely on the storage. */
  #reopen(): void {
    this.#opening = null;
    this.open().catch(() => {});
  }
}
