import { IfcAPI } from 'web-ifc';
import wasm from 'web-ifc/web-ifc.wasm?url';

self.onmessage = async ({ data }: MessageEvent<ArrayBuffer>) => {
  const api = new IfcAPI();
  await api.Init(() => wasm, true);
  const model = api.OpenModel(new Uint8Array(data));
  let indexCount = 0;
  api.StreamAllMeshes(model, ({ geometries }) => {
    for (let i = 0; i < geometries.size(); i++) {
      const geometry = api.GetGeometry(model, geometries.get(i).geometryExpressID);
      api.GetVertexArray(geometry.GetVertexData(), geometry.GetVertexDataSize());
      indexCount += api.GetIndexArray(geometry.GetIndexData(), geometry.GetIndexDataSize()).length;
      geometry.delete();
    }
  });
  self.postMessage(indexCount);
};
