import { IfcWriter } from '../../../test/data/IfcWriter';

/** An IFC file: walls of many sizes, every fourth with an opening, each with its own properties and quantities. */
export function writeWalls(count: number): Uint8Array<ArrayBuffer> {
  const ifc = new IfcWriter();
  for (let i = 0; i < count; i++) {
    const [x, y, z] = [(i % 20) * 5000, (Math.floor(i / 20) % 20) * 4000, Math.floor(i / 400) * 3500];
    const length = 3000 + (i % 1500);
    const wall = ifc.element(
      'IFCWALL',
      `Wall ${i}`,
      [x, y, z],
      ifc.body(ifc.paint(ifc.block([length, 200, 3000]), [0.8, 0.7, 0.6])),
    );
    if (i % 4 === 0) {
      const opening = ifc.product(
        'IFCOPENINGELEMENT',
        `Opening ${i}`,
        [x + 900, y - 50, z + 900],
        ifc.body(ifc.block([1200, 300, 1400])),
      );
      ifc.root('IFCRELVOIDSELEMENT', `$,$,${wall},${opening}`);
    }
    const values = [`IFCLABEL('W-${i}')`, "IFCLABEL('F90')", 'IFCBOOLEAN(.T.)', `IFCINTEGER(${i})`, 'IFCREAL(0.24)'];
    ifc.define(
      wall,
      ifc.propertySet(
        'Common',
        values.map((value, n) => `IFCPROPERTYSINGLEVALUE('Property ${n}',$,${value},$)`),
      ),
    );
    ifc.define(
      wall,
      ifc.root('IFCELEMENTQUANTITY', `'Quantities',$,$,(${ifc.add(`IFCQUANTITYLENGTH('Length',$,$,${length}.,$)`)})`),
    );
  }
  return ifc.finish();
}
