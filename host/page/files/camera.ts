/*
 * Takes a photo or a video with the device's camera and returns it as a file named after the local
 * time. The stream plays in a video element, which becomes the body of a dialog; its buttons
 * settle a promise with the content, or with null on cancel. Once the stream is open, the dialog
 * is removed and the camera released however the capture ends.
 */
import { element, removeDialog, showModalDialog } from '../modalDialog';
import { pageTexts } from '../strings';
import './files.css';

const PHOTO = { type: 'image/jpeg', quality: 0.9 };
const VIDEO_TYPES = ['video/mp4', 'video/webm'];

/** Shows the camera's picture in a dialog. Resolves with the photo or the video, or with nothing if the user cancels. */
export async function captureWithCamera(kind: 'photo' | 'video'): Promise<File[]> {
  const stream = await openCamera(kind === 'video');
  // Muted, or the microphone could pick up its own sound from the speakers.
  const picture = element('video', { srcObject: stream, muted: true, playsInline: true });
  try {
    await picture.play();
    const content = await (kind === 'photo' ? takePhoto(picture) : recordVideo(picture, stream));
    return content ? [new File([content], nameOf(kind, content.type), { type: content.type })] : [];
  } finally {
    // There is no dialog yet if playing has failed.
    const dialog = picture.closest('dialog');
    if (dialog) removeDialog(dialog);
    for (const track of stream.getTracks()) track.stop();
  }
}

async function openCamera(wantsSound: boolean): Promise<MediaStream> {
  // The width is only a wish, so a camera with a lower resolution opens too.
  const open = (audio: boolean) => navigator.mediaDevices.getUserMedia({ video: { width: { ideal: 1920 } }, audio });
  try {
    // Without a microphone, a silent video is better than none.
    return await (wantsSound ? open(true).catch(() => open(false)) : open(false));
  } catch (cause) {
    throw new Error(pageTexts.noCamera, { cause });
  }
}

function takePhoto(picture: HTMLVideoElement): Promise<Blob | null> {
  return new Promise((resolve) => {
    const take = () => {
      // Uses the size of the camera's picture, not the size at which the dialog shows it.
      const canvas = element('canvas', { width: picture.videoWidth, height: picture.videoHeight });
      canvas.getContext('2d')?.drawImage(picture, 0, 0);
      canvas.toBlob(resolve, PHOTO.type, PHOTO.quality);
    };
    showCamera(pageTexts.takePhoto, picture, pageTexts.takePhotoButton, take, () => resolve(null));
  });
}

function recordVideo(picture: HTMLVideoElement, stream: MediaStream): Promise<Blob | null> {
  const mimeType = VIDEO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));
  const recorder = new MediaRecorder(stream, { mimeType });
  return new Promise((resolve) => {
    // Started without an interval, the recorder delivers everything in one piece after it stops.
    // After a cancel, the promise is already settled and late data changes nothing.
    recorder.addEventListener('dataavailable', ({ data }) => resolve(new Blob([data], { type: mimeType })));
    const toggle = () => {
      if (recorder.state === 'recording') return recorder.stop();
      recorder.start();
      button.textContent = pageTexts.stopVideo;
    };
    const button = showCamera(pageTexts.takeVideo, picture, pageTexts.recordVideo, toggle, () => resolve(null));
  });
}

/** Returns the button that has the given text. */
function showCamera(title: string, picture: HTMLElement, text: string, onPress: () => void, cancel: () => void) {
  const buttons = [
    { text: pageTexts.cancel, onPress: cancel },
    { text, onPress },
  ];
  const dialog = showModalDialog({ title, body: [picture], buttons, onEscape: cancel });
  dialog.classList.add('preview');
  // Relies on the action being the last of `buttons`.
  return dialog.querySelector('footer')!.lastElementChild!;
}

/** Returns a name such as "Photo 2026-03-14 09.26.53.jpeg", in local time. */
function nameOf(kind: 'photo' | 'video', type: string): string {
  // Swedish dates read like "2026-03-14 09:26:53". Windows allows no colons in file names, hence
  // the dots.
  const time = new Date().toLocaleString('sv').replaceAll(':', '.');
  return `${kind === 'photo' ? pageTexts.photoFile : pageTexts.videoFile} ${time}.${type.split('/')[1]}`;
}
