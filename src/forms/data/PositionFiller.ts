/*
 * Settings are read first, because `GetBindings` and `RequestGPS` rely on them. The bindings are
 * requested along with the form's other values, so that `RequestGPS` can see in the loaded data
 * whether a position is stored.
 */
import { locationServices } from '../../pyxclientfx/core/facade/LocationServicesManager';
import { LOGE } from '../../pyxclientfx/core/log';
import type { FormRecord } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { memberOf } from '../values';

const TRACKING = { accuracy: 1, continuous: false };

/** Stores the device's position in one or two properties of an editable form whose data has none yet. */
export class PositionFiller {
  m_usesGPS = false;
  private m_2ValueGPS = false;
  private m_firstGPSBinding = '';
  private m_secondGPSBinding = '';

  constructor(private readonly m_builder: FormBuilder) {}

  ReadSettings({ GpsBindingType: kind, GpsFirstBinding: first, GpsSecondBinding: second }: FormRecord): void {
    this.m_2ValueGPS = kind !== 'storeAsString';
    this.m_firstGPSBinding = first ?? '';
    this.m_secondGPSBinding = second ?? '';
    // Two values need both bindings; a single text needs just the first.
    this.m_usesGPS = Boolean(kind && first && (second || !this.m_2ValueGPS));
  }

  GetBindings(): string[] {
    if (!this.m_usesGPS) return [];
    return this.m_2ValueGPS ? [this.m_firstGPSBinding, this.m_secondGPSBinding] : [this.m_firstGPSBinding];
  }

  RequestGPS(): void {
    const { m_fullData: data, m_formLifetime: form, m_isReadOnly: isReadOnly } = this.m_builder;
    // Only null in the first property counts as empty, so an empty text or 0 is kept.
    if (isReadOnly || memberOf(data, this.m_firstGPSBinding) !== null) return;
    const location = locationServices();
    location?.beginTracking(TRACKING);
    location?.getLastPoint(
      form.Bind(({ latitude, longitude }) => {
        // The order matches `GetBindings`: latitude goes first. As one text, 1.5 and 2.5 become
        // "<1.5, 2.5>".
        const values = this.m_2ValueGPS ? [latitude, longitude] : [`<${latitude}, ${longitude}>`];
        for (const [i, binding] of this.GetBindings().entries()) this.m_builder.SendChangeRequest(binding, values[i]);
      }),
      () => LOGE('RequestGPS Error'),
    );
  }
}
