export type CarouselCommand = 'first' | 'next' | 'previous' | 'play' | 'stop'

/** Lets a screen move its carousel. Commands come to nothing while no carousel follows them. */
export class CarouselController {
  /** What a screen has decided about the automatic advance; without that, the carousel's own setting holds. */
  autoPlayOverride: boolean | undefined
  private carousel: ((command: CarouselCommand) => Promise<void>) | undefined

  /** Settles when the page has arrived. */
  nextPage() {
    return this.send('next')
  }

  previousPage() {
    return this.send('previous')
  }

  firstPage() {
    return this.send('first')
  }

  startAutoPlay() {
    this.autoPlayOverride = true
    void this.send('play')
  }

  stopAutoPlay() {
    this.autoPlayOverride = false
    void this.send('stop')
  }

  /** A carousel begins to follow; the result ends that. */
  lead(carousel: (command: CarouselCommand) => Promise<void>) {
    this.carousel = carousel
    return () => {
      if (this.carousel === carousel) this.carousel = undefined
    }
  }

  private async send(command: CarouselCommand) {
    await this.carousel?.(command)
  }
}
