import { ConfigurableUiControlType } from '../enums';
import type { ConfigurableMessage, Notifications } from '../messages';

export class ControlEventArgs {
  constructor(protected readonly m_data: ConfigurableMessage) {}

  GetClassId(): string {
    return this.m_data.classId ?? '';
  }
  GetUniqueId(): string {
    return this.m_data.uniqueId ?? '';
  }
  GetOptions(): Record<string, unknown> {
    this.m_data.options ??= {};
    return this.m_data.options;
  }
}

/** An item was read from the configuration. */
export class ControlInitializedEventArgs extends ControlEventArgs {
  /** True unless the flag is explicitly false. The controls of a stage are created when their stage opens. */
  IsFrontstageControl(): boolean {
    return this.m_data.isFrontstageControl !== false;
  }
}

/** A control belongs to the stage that is opening. */
export class ControlOpenedEventArgs extends ControlEventArgs {
  GetId(): string {
    return this.m_data.id ?? '';
  }
  GetType(): ConfigurableUiControlType | undefined {
    return ConfigurableUiControlType[this.m_data.type as keyof typeof ConfigurableUiControlType];
  }
  IsZone(): boolean {
    return this.GetClassId() === 'Zone' || this.GetClassId() === 'MergedZone';
  }
}

export class NotificationEventArgs {
  constructor(private readonly m_data: ConfigurableMessage) {}

  GetUniqueId(): string {
    return this.m_data.uniqueId ?? '';
  }
  GetNotification(): keyof Notifications {
    return (this.m_data.notification ?? '') as keyof Notifications;
  }
  GetData(): unknown {
    return this.m_data.notificationArgs;
  }
}
