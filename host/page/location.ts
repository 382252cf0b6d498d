import type { Host } from '../createHost';

const OPTIONS: PositionOptions = { enableHighAccuracy: true, timeout: 20_000, maximumAge: 60_000 };

/** Answers with the browser's position. The browser asks for the user's permission only when a script needs it. */
export function serveLocation(host: Host): void {
  host.onAction('getLastPoint', async () => {
    const { coords } = await new Promise<GeolocationPosition>((resolve, reject) => {
      navigator.geolocation.getCurrentPosition(resolve, ({ message }) => reject(new Error(message)), OPTIONS);
    });
    return { latitude: coords.latitude, longitude: coords.longitude };
  });
}
