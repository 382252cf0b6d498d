import { identityTexts } from './strings';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
const TWO_WEEKS = 14 * 24 * HOUR;

/** A made-up user of the local identity service. */
export interface Account {
  id: string;
  email: string;
  name: string;
  /** Tells on the sign-in page what the account demonstrates. */
  purpose: string;
  /** How long a sign-in lasts, in milliseconds. */
  sessionLength: number;
  /** Applies until the user accepts or resets the terms on this device. */
  hasAcceptedTerms: boolean;
  /** The identity service knows a suspended user, but the cloud refuses them. */
  isSuspended?: boolean;
}

export const accounts: readonly Account[] = [
  {
    id: 'local-1',
    email: 'ada@example.com',
    name: 'Ada Okafor',
    purpose: identityTexts.ordinaryAccount,
    sessionLength: TWO_WEEKS,
    hasAcceptedTerms: true,
  },
  {
    id: 'local-2',
    email: 'jonas@example.com',
    name: 'Jonas Lindqvist',
    purpose: identityTexts.newAccount,
    sessionLength: TWO_WEEKS,
    hasAcceptedTerms: false,
  },
  {
    id: 'local-3',
    email: 'mei@example.com',
    name: 'Mei Tanaka',
    purpose: identityTexts.visitorAccount,
    sessionLength: 5 * MINUTE,
    hasAcceptedTerms: true,
  },
  {
    id: 'local-4',
    email: 'sam@example.com',
    name: 'Sam Rivera',
    purpose: identityTexts.suspendedAccount,
    sessionLength: TWO_WEEKS,
    hasAcceptedTerms: true,
    isSuspended: true,
  },
];

/** The default of the host option `demoPassword`. It protects nothing: the sign-in page shows it to everyone. */
export const DEMO_PASSWORD = 'demo';
