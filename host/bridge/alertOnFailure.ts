import { asSentence } from '../language/sentences';
import type { Bridge } from './Bridge';

/** Passes on the work's outcome, and tells the user of a failure. For requests whose refusal the scripts only log. */
export async function alertOnFailure<T>(bridge: Bridge, title: string, work: Promise<T>): Promise<T> {
  try {
    return await work;
  } catch (error) {
    // Errors of the engine are often written without a full stop.
    const body = asSentence((error as Error).message);
    bridge.send('Tessivane.Message.AlertDialog', { title, body });
    throw error;
  }
}
