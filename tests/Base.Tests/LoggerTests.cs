/*
 * Checks what the logger writes, whom it tells about fatal errors, which tags its settings let
 * through, and how stack traces of queued actions are printed. LogCapture collects the output,
 * from which tests read lines and counts. The last tests go through StackTraceUtil and
 * ActionQueue, which join the trace of the code that queued an action to the error raised when it
 * runs.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Gloamcraft.Base.Tests;

public class LoggerTests
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so handlers and settings don't leak into
    /// another one.
    /// </summary>
    private readonly DefaultNLoggerImplementation logger = new();

    /// <summary>
    /// The rows cover the fallbacks: a placeholder if there is neither message nor exception, the
    /// exception's text if there is no message, and no brackets for a blank tag.
    /// </summary>
    [Theory]
    [InlineData(null, null, null, "(Log message isn't specified.)")]
    [InlineData(null, "raw", " ", "raw")]
    [InlineData("message", null, "Tag", "[Tag] message")]
    [InlineData("message", "raw", "Tag", "[Tag] message: raw")]
    public void Log_line_contains_time_tag_message_and_reason(string? message, string? reason, string? tag, string expected)
    {
        using var log = new LogCapture();
        var error = reason == null ? null : new InvalidOperationException(reason);
        logger.FatalError(message, error, tag, null, null);
        var line = Assert.Single(log.Errors).Text;
        Assert.Matches(@"^\d\d:\d\d:\d\d\.\d{3} " + Regex.Escape(expected) + "$", line);
        // Logging must not alter the exception it was given.
        Assert.Equal(reason, error?.Message);
    }

    /// <summary>
    /// Adding the same handler twice doesn't make it run twice. The fatal error it raises itself is
    /// logged but not passed to handlers again, which would recurse without end. Its exception
    /// doesn't keep the other handler from running.
    /// </summary>
    [Fact]
    public void Every_fatal_error_handler_is_called_once()
    {
        using var log = new LogCapture();
        var heard = new List<string>();
        FatalErrorDelegate failing = (message, _, _, _) =>
        {
            heard.Add(message);
            logger.FatalError("inner", null, null);
            throw new InvalidOperationException("handler");
        };
        logger.AddFatalErrorHandler(failing);
        logger.AddFatalErrorHandler(failing);
        logger.AddFatalErrorHandler((_, trace, tag, _) => heard.Add(tag + trace.Contains(nameof(LoggerTests))));

        logger.FatalError("outer", new ArgumentException("raw"), "Tag", null, null);
        logger.FatalError("again", "Tag", null, null);

        Assert.Equal(["ArgumentException: [Tag] outer: raw", "TagTrue", "[Tag] again", "TagTrue"], heard);
        // Three errors for each of the two calls: the error itself, "inner" and the handler's
        // exception.
        Assert.Equal(6, log.Errors.Count());
    }

    /// <summary>
    /// For tag A the second entry overrides the first, so its error is dropped. The third entry has
    /// no tag and applies to others too, but sets Info alone, so errors with tag B or without a tag
    /// pass.
    /// </summary>
    [Fact]
    public void Last_matching_setting_enables_or_disables_a_tag()
    {
        logger.LoadSettings("""{"TagConfigurations":[{"Tag":"A","Error":true},{"Tag":"A","Error":false},{"Info":false}]}""");
        using var log = new LogCapture();
        logger.Error("dropped", "A", null);
        logger.Error("kept", "B", null);
        logger.Error("kept", (string?)null, null);
        logger.Info("dropped", "", null);
        Assert.Equal(2, log.Entries.Count);

        // Text that can't be parsed is logged, and the settings loaded before stay in force.
        logger.LoadSettings("{ not json");
        Assert.False(logger.Settings.CanLogError("A"));
        Assert.Contains("JSON string follows -----------{ not json", log.Entries[^1].Text);
    }

    [Fact]
    public void Stack_trace_of_the_queuing_code_is_printed_after_one_that_ends_early()
    {
        // Skipping 10,000 frames goes beyond the real stack and gives a frame without a method, at
        // which printing stops. The queuing code's part must be printed even after such a frame.
        var beyond = new StackFrame(10_000, false);
        var own = new StackFrame(0, false);
        Assert.Equal("", StackTraceUtil.StackTraceToString([beyond]));

        var frames = StackTraceUtil.CreateFullStackTrace(null, [own]);
        frames.Insert(0, beyond);
        var text = StackTraceUtil.StackTraceToString(frames);
        Assert.Equal(
            $"ExternalStackTrace{Environment.NewLine}Gloamcraft.Base.Tests.LoggerTests."
            + $"{nameof(Stack_trace_of_the_queuing_code_is_printed_after_one_that_ends_early)} ()",
            text);
    }

    /// <summary>
    /// With wrap the error shows where the action was queued; without it, the line ends with the
    /// exception's message. The two failures don't stop the queue.
    /// </summary>
    [Fact]
    public void Error_of_a_queued_action_contains_the_queuing_stack_trace()
    {
        using var log = new LogCapture();
        var queue = new ActionQueue();
        var ran = false;
        queue.Add(() => throw new InvalidOperationException("late"), wrap: true);
        queue.Add(() => throw new InvalidOperationException("plain"));
        queue.Add(() => queue.Add(() => ran = true));
        queue.ExecuteQueued(true);

        // An action added while the queue is being executed stays in it for the next execution, so
        // it can't keep the loop going.
        Assert.False(ran);
        Assert.Equal(1, queue.Count);
        var errors = log.Errors.ToList();
        var lines = errors[0].Text.Split(Environment.NewLine);
        Assert.Equal("------- External Stack Trace Start ------", lines[1]);
        Assert.StartsWith(
            $"Gloamcraft.Base.Tests.LoggerTests.{nameof(Error_of_a_queued_action_contains_the_queuing_stack_trace)} (", lines[2]);
        Assert.EndsWith("Exception in executin actiong from action queue.: plain", errors[1].Text);
    }
}
