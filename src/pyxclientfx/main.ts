/*
 * Installs the framework as a side effect of loading this module.
 */
import { installFramework } from './install';

installFramework();
