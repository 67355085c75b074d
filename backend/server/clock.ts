type Task = {at: number; run: () => void}

/** Node's timers fire at once when they are longer. */
const maxTimerMs = 2 ** 31 - 1

/** The clock of this back end: real time, plus what it was moved forward. */
export class Clock {
  private ahead = 0
  private pausedAt: number | undefined
  private tasks: Task[] = []
  private timer?: ReturnType<typeof setTimeout>

  now = () => (this.pausedAt ?? Date.now()) + this.ahead

  /** Stops this clock, so that only `forward` moves it, or lets it run again. */
  pause(isPaused: boolean) {
    const now = this.now()
    this.pausedAt = isPaused ? Date.now() : undefined
    this.ahead += now - this.now()
    this.wait()
  }

  /** Runs a task after so many seconds of this clock. */
  after(seconds: number, run: () => void) {
    this.tasks.push({at: this.now() + seconds * 1000, run})
    this.tasks.sort((one, other) => one.at - other.at)
    this.wait()
  }

  forward(seconds: number) {
    const end = this.now() + seconds * 1000
    for (let task = this.tasks[0]; task && task.at <= end; task = this.tasks[0]) {
      this.ahead += Math.max(0, task.at - this.now())
      this.tasks.shift()
      try {
        task.run()
      } catch (error) {
        console.error('A task of the clock failed:', error)
      }
    }
    this.ahead += Math.max(0, end - this.now())
    this.wait()
  }

  stop() {
    clearTimeout(this.timer)
    this.tasks = []
  }

  private wait() {
    clearTimeout(this.timer)
    const next = this.tasks[0]
    if (!next || this.pausedAt !== undefined) return
    this.timer = setTimeout(() => this.forward(0), Math.min(maxTimerMs, Math.max(1, next.at - this.now())))
  }
}
