// Runs after the app's scripts, in the same script context. It belongs to this host, not to the bundle.
{
  const { ui } = vantrel.pyxclientfx;
  const { ConfigurableUiManager, ConfigurableUiWidgetControl } = ui.configurableui;

  const MARGIN = 8;

  /** Lists when the elements of the model are due for inspection. */
  class InspectionWidget extends ConfigurableUiWidgetControl {
    _Initialize() {
      super._Initialize();
      this.Lifetime.Send('Inspections.Query.GetDates', {}).Then(
        (dates) => this.ShowDates(dates),
        () => LOGW('Inspections', 'The dates could not be read'),
      );
    }

    GetRequestedWidth() {
      return 300;
    }

    GetRequestedHeight() {
      return 200;
    }

    ShowDates(dates) {
      let above = null;
      for (const { name, date } of dates) {
        const line = new ui.TextView();
        line.SetText(`${name}: ${date}`);
        // As large as its text. Otherwise, it would fill the widget.
        line.UseSystemViewDimensions();
        this.AddView(line);
        line.LeftTopCorner().Align(above ? above.LeftBottomCorner() : this.LeftTopCorner());
        line.SetTopInset(MARGIN);
        above = line;
      }
    }
  }

  ConfigurableUiManager.GetManager().RegisterControl('InspectionWidget', InspectionWidget);
}
