// What the tests use of the validator, which comes without types.
declare module 'gltf-validator' {
  interface Report {
    issues: { messages: { message: string; severity: number; pointer?: string }[] };
    info: { drawCallCount?: number; totalTriangleCount?: number };
  }
  export function validateBytes(file: Uint8Array, options?: { maxIssues?: number }): Promise<Report>;
}
