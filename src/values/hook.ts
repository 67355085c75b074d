/**
 * Returns an event to which higher layers can attach steps. A step that throws stops neither the other steps nor the
 * caller.
 */
export function hook<Details extends unknown[] = []>(onFailure: (error: unknown) => void = () => {}) {
  const steps = new Set<(...details: Details) => unknown>()
  return {
    add(step: (...details: Details) => unknown): () => void {
      steps.add(step)
      return () => void steps.delete(step)
    },
    async run(...details: Details): Promise<void> {
      for (const step of steps) {
        try {
          await step(...details)
        } catch (error) {
          onFailure(error)
        }
      }
    },
  }
}
