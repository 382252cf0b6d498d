import type { Bridge } from '../../bridge/Bridge';
import type { Peer } from './Peers';
import type { Body } from './packets';
import type { Sessions } from './Sessions';

const SIZE_LIMIT_MB = 100;
const SIZE_LIMIT = SIZE_LIMIT_MB * 2 ** 20;
const CHOSEN_FOLDER = '/chosen/';

/** Carries files between the partners, one at a time in each direction. Only a file that the user chose can leave. */
export class FileExchange {
  /** Set by a page that can store files. Without it, the partner is told that this side takes none. */
  save: ((name: string, content: Blob) => void) | null = null;
  #chosen: File | null = null;
  #outgoing: { file: File; isSent: boolean } | null = null;
  /** It has a name to be saved under once the user has accepted it. */
  #incoming: { size: number; savedName?: string } | null = null;

  constructor(
    readonly bridge: Bridge,
    private readonly sessions: Sessions,
  ) {
    bridge.onWork('Tessivane.Message.Collabration.SendFileRequest', ({ filePath }) => this.#offer(filePath));
    bridge.onWork('Tessivane.Message.Collabration.FileRequestAccepted', (path) => this.#accept(path));
    bridge.onWork('Tessivane.Message.Collabration.FileRequestRejected', () => this.#refuse());
    // The browser decides where a download goes, so the name is all of the path.
    bridge.onUi('Tessivane.Message.SaveFile', ({ fileName }) => {
      if (this.save) bridge.send('Tessivane.Message.SavedFilePath', fileName || 'file');
    });
    sessions.on('offerFile', (offer, partner) => this.#onOffered(offer, partner));
    sessions.on('answerFile', ({ isAccepted }) => this.#onAnswered(isAccepted));
    sessions.on('file', ({ content }) => this.#onContent(content));
    sessions.on('fileSaved', () => this.#onSaved());
    sessions.changed.subscribe(() => {
      this.#outgoing = null;
      this.#incoming = null;
    });
  }

  /** Tells the scripts of the file that the user has picked. */
  choose(file: File): void {
    this.#chosen = file;
    this.bridge.send('Tessivane.Message.FileSelected', CHOSEN_FOLDER + file.name);
  }

  #offer(path: string): void {
    const file = this.#chosen;
    this.#chosen = null;
    if (!file || path !== CHOSEN_FOLDER + file.name) throw new Error('The user has not chosen this file');
    if (!this.sessions.requirePartner().takesFiles) {
      this.bridge.send('Tessivane.Message.Collabration.FileTransferNotSupported');
    } else if (file.size > SIZE_LIMIT) {
      this.bridge.send('Tessivane.Message.Collabration.FileLargeWarning', JSON.stringify({ sizeLimit: SIZE_LIMIT_MB }));
    } else {
      this.#outgoing = { file, isSent: false };
      this.sessions.send('offerFile', { name: file.name, size: file.size });
    }
  }

  #onOffered({ name, size }: Body<'offerFile'>, partner: Peer): void {
    if (size > SIZE_LIMIT) {
      this.#refuse();
      return;
    }
    this.#incoming = { size };
    const offer = { from: partner.account.name, fileName: name };
    this.bridge.send('Tessivane.Message.Collabration.FileRequestReceived', JSON.stringify(offer));
  }

  #accept(savedName: string): void {
    if (!this.#incoming) throw new Error('No file is being offered');
    this.#incoming.savedName = savedName;
    this.sessions.send('answerFile', { isAccepted: true });
    this.#reportStart();
  }

  #refuse(): void {
    this.#incoming = null;
    this.sessions.send('answerFile', { isAccepted: false });
  }

  #onAnswered(isAccepted: boolean): void {
    if (!this.#outgoing) return;
    if (!isAccepted) {
      this.#outgoing = null;
      this.bridge.send('Tessivane.Message.Collabration.SentFileRequestRejected');
    } else if (!this.#outgoing.isSent) {
      this.#outgoing.isSent = true;
      this.sessions.send('file', { content: this.#outgoing.file });
      this.#reportStart();
    }
  }

  #onContent(content: Blob): void {
    const { size, savedName } = this.#incoming ?? {};
    if (savedName === undefined || content.size !== size || !this.save) return;
    this.#incoming = null;
    this.save(savedName, content);
    this.sessions.send('fileSaved', {});
    this.#reportProgress(100);
    this.bridge.send('Tessivane.Message.Collabration.StatusFileReceived');
  }

  #onSaved(): void {
    if (!this.#outgoing?.isSent) return;
    this.#outgoing = null;
    this.#reportProgress(100);
    this.bridge.send('Tessivane.Message.Collabration.StatusFileSent');
  }

  /** A file passes between tabs in one piece, so its progress has no steps. */
  #reportStart(): void {
    this.bridge.send('Tessivane.Message.Collabration.StatusFileTransferStarted');
    this.#reportProgress(0);
  }

  #reportProgress(progress: number): void {
    this.bridge.send('Tessivane.Message.Collabration.FileSharingResponse', JSON.stringify({ progress }));
  }
}
