// Ends this process once its parent has ended, even if the parent was killed and could not pass on a signal. A handler for
// SIGHUP would not be enough: it would also end processes that were started with `nohup`.
const parent = process.ppid

setInterval(() => {
  if (process.ppid !== parent) process.kill(process.pid, 'SIGTERM')
}, 500).unref()
