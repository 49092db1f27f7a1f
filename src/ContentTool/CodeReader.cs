/*
 * Walks the IL of a method once from start to end, without running it, and keeps a model of the
 * evaluation stack in which literals and array lengths have values and the rest is null. Calls
 * yields each call as it meets it, with the arguments popped from that stack. NumberIn, Popped and
 * Pushed tell what an instruction does to the stack, and atTargets carries stacks across jumps.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Windage.ContentTool;

/// <summary>Reads compiled methods just far enough to tell which literals a call gets.</summary>
public static class CodeReader
{
    /// <summary>
    /// Keyed as unsigned 16 bits, because the two-byte codes, such as 0xFE01, are negative as a
    /// short.
    /// </summary>
    private static readonly Dictionary<int, OpCode> Codes = typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(f => (OpCode)f.GetValue(null)!).ToDictionary(c => (int)(ushort)c.Value);

    /// <summary>Stands for an array of which only the length is known.</summary>
    public sealed record Items(int Count);

    /// <summary>All calls. Arguments are texts, whole numbers and <see cref="Items"/>, or null where they are not written there.</summary>
    public static IEnumerable<(MethodBase Called, object?[] Arguments, int Offset)> Calls(MethodBase method)
    {
        // Abstract and extern methods have no body and so yield nothing.
        byte[]? code = method.GetMethodBody()?.GetILAsByteArray();
        if (code is null)
            yield break;
        Type[]? typeArguments = method.DeclaringType?.IsGenericType == true ? method.DeclaringType.GetGenericArguments() : null;
        Type[]? methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        Stack<object?> stack = new();
        Dictionary<int, object?[]> atTargets = [];
        bool fellThrough = true;
        for (int at = 0; at < code.Length;)
        {
            int offset = at;
            // After an unconditional jump, the stack is the one that an earlier jump brought here,
            // or empty if none did.
            if (!fellThrough)
                stack = new Stack<object?>(atTargets.GetValueOrDefault(offset, []));
            fellThrough = true;
            int value = code[at++];
            if (value == 0xFE)
                value = value << 8 | code[at++];
            OpCode op = Codes[value];
            if (op == OpCodes.Ldstr)
            {
                stack.Push(method.Module.ResolveString(BitConverter.ToInt32(code, at)));
            }
            else if (NumberIn(op, code, at) is { } number)
            {
                stack.Push(number);
            }
            else if (op == OpCodes.Newarr)
            {
                stack.Push(Pop() is int count ? new Items(count) : null);
            }
            else if (op.OperandType == OperandType.InlineMethod && op.FlowControl == FlowControl.Call)
            {
                MethodBase called = method.Module.ResolveMethod(BitConverter.ToInt32(code, at), typeArguments, methodArguments)!;
                object?[] arguments = new object?[called.GetParameters().Length];
                // The last argument lies on top, so the array is filled from its end; the instance
                // lies below them.
                for (int i = arguments.Length - 1; i >= 0; i--)
                    arguments[i] = Pop();
                if (!called.IsStatic && op != OpCodes.Newobj)
                    Pop();
                if (op == OpCodes.Newobj || called is MethodInfo { ReturnType: var type } && type != typeof(void))
                    stack.Push(called.DeclaringType == typeof(Array) && called.Name == nameof(Array.Empty) ? new Items(0) : null);
                yield return (called, arguments, offset);
            }
            else if (op.FlowControl is FlowControl.Branch or FlowControl.Return or FlowControl.Throw or FlowControl.Cond_Branch)
            {
                for (int i = Popped(op); i > 0; i--)
                    Pop();
                // Jumps count from the end of their operand: a short one with its operand at 11
                // and a value of 5 leads to 11 + 1 + 5 = 17. The targets of a switch are not
                // followed.
                int? target = op.OperandType switch
                {
                    OperandType.InlineBrTarget => at + 4 + BitConverter.ToInt32(code, at),
                    OperandType.ShortInlineBrTarget => at + 1 + (sbyte)code[at],
                    _ => null,
                };
                // A Stack lists its top first, so it is reversed to be pushed back in the right
                // order; the first jump to a place wins.
                if (target is { } to)
                    atTargets.TryAdd(to, [.. stack.Reverse()]);
                fellThrough = op.FlowControl == FlowControl.Cond_Branch;
            }
            else
            {
                // Dup gives back its value twice; the results of other instructions are unknown,
                // so null.
                object? top = op == OpCodes.Dup && stack.Count > 0 ? stack.Peek() : null;
                for (int i = Popped(op); i > 0; i--)
                    Pop();
                for (int i = Pushed(op); i > 0; i--)
                    stack.Push(top);
            }
            // A switch has a count of 4 bytes and then 4 for each target: three targets make 16.
            at += op.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }

        // An empty stack gives null instead of an exception, as the model can hold less than the
        // real stack.
        object? Pop() => stack.TryPop(out object? top) ? top : null;
    }

    /// <summary>
    /// The short forms from -1 to 8 have consecutive codes, so the distance from Ldc_I4_0 is the
    /// number.
    /// </summary>
    private static int? NumberIn(OpCode op, byte[] code, int at) =>
        op == OpCodes.Ldc_I4 ? BitConverter.ToInt32(code, at) : op == OpCodes.Ldc_I4_S ? (sbyte)code[at]
        : op.Value >= OpCodes.Ldc_I4_M1.Value && op.Value <= OpCodes.Ldc_I4_8.Value ? op.Value - OpCodes.Ldc_I4_0.Value : null;

    private static int Popped(OpCode op) => op.StackBehaviourPop switch
    {
        StackBehaviour.Pop0 => 0,
        StackBehaviour.Pop1 or StackBehaviour.Popi or StackBehaviour.Popref or StackBehaviour.Varpop => 1,
        StackBehaviour.Popi_popi_popi or StackBehaviour.Popref_popi_popi or StackBehaviour.Popref_popi_popi8 or StackBehaviour.Popref_popi_popr4
            or StackBehaviour.Popref_popi_popr8 or StackBehaviour.Popref_popi_popref or StackBehaviour.Popref_popi_pop1 => 3,
        _ => 2,
    };

    private static int Pushed(OpCode op) => op.StackBehaviourPush switch
    {
        StackBehaviour.Push0 => 0,
        StackBehaviour.Push1_push1 => 2,
        _ => 1,
    };
}
