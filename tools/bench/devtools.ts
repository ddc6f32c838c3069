// What the browser's own tools tell of a page.
import type { CDPSession } from 'playwright-core';

/** Bytes of script memory that are really in use. */
export async function scriptMemory(devtools: CDPSession): Promise<number> {
  await devtools.send('Performance.enable');
  await devtools.send('HeapProfiler.collectGarbage');
  const { metrics } = await devtools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'JSHeapUsedSize')?.value ?? 0;
}

/** About how many bytes the work allocated, those given back included. */
export async function allocatedBytes(devtools: CDPSession, work: () => Promise<unknown>): Promise<number> {
  const includeGone = { includeObjectsCollectedByMajorGC: true, includeObjectsCollectedByMinorGC: true };
  await devtools.send('HeapProfiler.startSampling', { samplingInterval: 4096, ...includeGone });
  await work();
  const { profile } = await devtools.send('HeapProfiler.stopSampling');
  return profile.samples.reduce((sum, { size }) => sum + size, 0);
}

/** How often a function was called during the work. The counting makes the page slow. */
export async function countCalls(devtools: CDPSession, name: string, work: () => Promise<void>): Promise<number> {
  await devtools.send('Profiler.enable');
  await devtools.send('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
  await work();
  const { result } = await devtools.send('Profiler.takePreciseCoverage');
  await devtools.send('Profiler.stopPreciseCoverage');
  const called = result.flatMap(({ functions }) => functions).filter(({ functionName }) => functionName === name);
  return called.reduce((sum, { ranges }) => sum + (ranges[0]?.count ?? 0), 0);
}

/** The milliseconds that went into each function which another one calls, with all that it calls itself. */
export async function timeOfSteps(
  devtools: CDPSession,
  caller: string,
  work: () => Promise<void>,
): Promise<Map<string, number>> {
  await devtools.send('Profiler.enable');
  await devtools.send('Profiler.setSamplingInterval', { interval: 200 });
  await devtools.send('Profiler.start');
  await work();
  const { profile } = await devtools.send('Profiler.stop');

  const nodes = new Map(profile.nodes.map(node => [node.id, node]));
  const own = new Map<number, number>();
  profile.samples?.forEach((id, sample) => {
    own.set(id, (own.get(id) ?? 0) + (profile.timeDeltas?.[sample] ?? 0) / 1000);
  });
  const timeIn = (id: number): number => {
    const called = nodes.get(id)?.children ?? [];
    return called.reduce((sum, child) => sum + timeIn(child), own.get(id) ?? 0);
  };
  const steps = new Map<string, number>();
  for (const { callFrame, children = [] } of profile.nodes) {
    if (callFrame.functionName !== caller) continue;
    for (const child of children) {
      const step = nodes.get(child)?.callFrame.functionName ?? '';
      steps.set(step, (steps.get(step) ?? 0) + timeIn(child));
    }
  }
  return steps;
}
