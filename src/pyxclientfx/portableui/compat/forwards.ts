import type { View } from '../../views/View';
import { invoke } from '../objectModel';
import { GetRegion, GetViewDelegate } from './accessors';

/** An operation of an adapter. It takes the widget and then the values for the host. */
export type Operation = (view: View, ...args: unknown[]) => unknown;

/**
 * Returns a function that builds operations from a table: those whose names the host shares, and the host's names of
 * the others. Each operation passes its values to the widget's target and returns the result, both unchanged.
 */
export function forwardsTo(targetOf: (view: View) => object, convert?: (...args: never[]) => unknown[]) {
  return <Same extends string, Renamed extends string = never>(same: Same[], renamed?: Record<Renamed, string>) => {
    const rows = [...same.map((name) => [name, name]), ...Object.entries<string>(renamed ?? {})];
    const forward =
      (hostName: string): Operation =>
      (view, ...args) =>
        invoke(targetOf(view), hostName, ...(convert?.(...(args as never[])) ?? args));
    const operations = rows.map(([name, hostName]) => [name, forward(hostName)]);
    return Object.fromEntries(operations) as Record<Same | Renamed, Operation>;
  };
}

export const toRegion = forwardsTo(GetRegion);
export const toDelegate = forwardsTo(GetViewDelegate);
/** To the native control that the region wraps. */
export const toSystemControl = forwardsTo((view) => invoke(GetRegion(view), 'GetSystemControl'));

/** Builds operations that the host has no counterpart for. They only return the result, if one is given. */
export function withoutEffect<Name extends string>(names: readonly Name[], result?: unknown): Record<Name, Operation> {
  const operation: Operation = () => result;
  return Object.fromEntries(names.map((name) => [name, operation])) as Record<Name, Operation>;
}

/**
 * Returns a function that builds operations which the object model lacks, but a host may offer: under the same names, or
 * under those of `renamed`. On any other host they only return the result, if one is given.
 */
export function ifOffered(targetOf: (view: View) => object) {
  return <Name extends string>(
    names: readonly Name[],
    result?: unknown,
    renamed?: Partial<Record<Name, string>>,
  ): Record<Name, Operation> => {
    const operation =
      (hostName: string): Operation =>
      (view, ...args) => {
        const target = targetOf(view);
        return hostName in target ? invoke(target, hostName, ...args) : result;
      };
    return Object.fromEntries(names.map((name) => [name, operation(renamed?.[name] ?? name)])) as Record<
      Name,
      Operation
    >;
  };
}

export const toRegionIfOffered = ifOffered(GetRegion);
export const toDelegateIfOffered = ifOffered(GetViewDelegate);
