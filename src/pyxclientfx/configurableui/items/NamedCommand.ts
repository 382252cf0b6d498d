import { IConfigurable } from './IConfigurable';

/** A command of the configuration: a name whose notifications others listen to. */
export class NamedCommand extends IConfigurable {
  static readonly ClassId: string = 'NamedCommand';
}
