/** The elements of the one model that this host offers. Their groups are the roots of its tree. */
export const elements = [
  { id: '1', name: 'P-101', group: 'Pumps', properties: { Flow: '12 l/s', Maker: 'Northwell' }, inspection: '14 May' },
  { id: '2', name: 'P-102', group: 'Pumps', properties: { Flow: '8 l/s', Maker: 'Northwell' }, inspection: '2 June' },
  { id: '3', name: 'V-7', group: 'Valves', properties: { Diameter: '150 mm' }, inspection: '9 March' },
];

export const model = {
  name: 'Pump station',
  srcPath: '/models/pump-station.kelvra',
  cachePath: '/cache/pump-station',
  creationDate: Date.UTC(2026, 0, 15),
  fileSize: 24_000,
};

export const savedView = {
  id: '1',
  guid: 'view-1',
  name: 'Pump hall',
  userView: false,
  isMine: false,
  isShared: false,
};
