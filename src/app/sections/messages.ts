import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** 0 is horizontal, 1 vertical and 2 a box. */
export type SectionType = 0 | 1 | 2;

/** 0 is none, 1 moves the whole section, 2 moves one face, 3 rotates and 4 flips. */
export type SectionEditType = 0 | 1 | 2 | 3 | 4;

/** A section that the host has yet to place and save. */
export interface NewSection {
  name: string;
  description: string;
  type: SectionType;
}

/** A saved section. The host may add members, which go back to it unchanged. */
export interface SectionRecord {
  guid: string;
  name: string;
  description?: string | null;
  type: SectionType;
  isShared?: boolean;
  isMine?: boolean;
}

/** The elevations of the section that is being edited. */
export interface SectionInfo {
  MaxElevation: number;
  MinElevation: number;
  /** The plane of a horizontal section, or the top of a box. */
  CurrentElevation: number;
  /** The bottom of a box. */
  AlternateElevation: number;
  /** The unit of the elevations. */
  ElevationLabel: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** The list arrives as "Sections.Message.SectionsUpdated". */
    'Sections.Query.RefreshSections': { request: NoData; reply: unknown };
    'Sections.Query.FullSectionData': { request: { guid: string }; reply: { data?: SectionRecord | null } | null };
    'Sections.Query.DeleteSection': { request: { id: string }; reply: unknown };
    /** Shares a section, or stops sharing a shared one. */
    'Sections.Query.ShareSection': { request: { id: string }; reply: unknown };
    /** Cuts the view with a section, or with none. */
    'Tessivane.Method.ShowSection': { request: SectionRecord | null; reply: unknown };
    /** Names the section on which the section tools work. */
    'Tessivane.Method.SetSection': { request: SectionRecord | NewSection | null; reply: unknown };
    'Tessivane.Method.SetSectionEditType': { request: { editType: SectionEditType }; reply: unknown };
    'Tessivane.Method.AlignSectionWithView': { request: SectionRecord; reply: unknown };
    /** The elevation is the text that the user typed. */
    'Tessivane.Method.SetSectionTopElevation': { request: { name: string; topElevation: string }; reply: unknown };
    /** The elevation is the text that the user typed. */
    'Tessivane.Method.SetSectionBottomElevation': {
      request: { name: string; bottomElevation: string };
      reply: unknown;
    };
    /** The elevation is the text that the user typed. */
    'Tessivane.Method.SetSectionPlaneElevation': { request: { name: string; planeElevation: string }; reply: unknown };
  }

  interface Events {
    'Sections.Message.SectionsUpdated': { data?: SectionRecord[] | null; sample?: boolean | null };
    'Section.Messages.ShowActiveSectionButton': SectionRecord;
    'Section.Messages.HideActiveSectionButton': NoData;
    /** The host has saved a section, which is to be the active one. */
    'Tessivane.Message.Clip.Save': { guid: string };
    'Tessivane.Message.DuplicateSectionName': { newSection: { name: string; guid?: string } };
    'Tessivane.Message.ClearActiveSection': NoData;
    'Tessivane.Message.SectionInfo': SectionInfo;
    'Tessivane.Message.MoveSection': NoData;
    'Tessivane.Message.ResizeSection': NoData;
    'Tessivane.Message.RotateSection': NoData;
    'Tessivane.Message.FlipSection': NoData;
    'Tessivane.Message.DeleteSection': NoData;
    /** The section that is being edited is no longer there for this user. The name is missing if they need no telling. */
    'Sections.Message.EditedSectionGone': { name?: string };
  }
}
