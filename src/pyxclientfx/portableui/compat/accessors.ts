// A view holds its region, the region its delegate, and the delegate the view. These functions need a bound view.
import type { View } from '../../views/View';
import type { Region, RegionDelegate } from '../objectModel';

export function GetRegion(view: View): Region {
  return view.m_platformTarget as Region;
}

export function GetViewDelegate(view: View): RegionDelegate {
  return GetRegion(view).GetDelegate()!;
}

export function GetDelegateView<Widget extends View = View>(delegate: RegionDelegate): Widget {
  return delegate._legacyView as Widget;
}

export function GetView<Widget extends View = View>(region: Region): Widget {
  return GetDelegateView(region.GetDelegate()!);
}
